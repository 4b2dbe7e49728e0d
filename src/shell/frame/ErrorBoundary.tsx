import { Component, type ErrorInfo, type ReactNode } from "react";
import { removeBootLoader } from "./start/removeBootLoader";
import "./ErrorBoundary.css";

interface ErrorBoundaryState {
  error: unknown;
  failed: boolean;
}

/** Offers a restart instead of a blank page when rendering throws. */
export class ErrorBoundary extends Component<{ children: ReactNode }, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { error: null, failed: false };

  static getDerivedStateFromError(error: unknown): ErrorBoundaryState {
    return { error, failed: true };
  }

  override componentDidCatch(error: unknown, info: ErrorInfo): void {
    console.error("ErrorBoundary:", error, info.componentStack);
    removeBootLoader();
  }

  override render(): ReactNode {
    const { error, failed } = this.state;
    if (!failed) return this.props.children;
    return (
      <main className="error-screen" role="alert">
        <h1>Něco se pokazilo</h1>
        <pre>{error instanceof Error ? error.message : String(error)}</pre>
        <p>Data zůstala uložená, appka se jen načte znovu.</p>
        <button type="button" className="btn btn--primary" onClick={() => location.reload()}>
          Restartovat appku
        </button>
      </main>
    );
  }
}
