import { Component, type ErrorInfo, type ReactNode } from "react";
import { removeBootLoader } from "./start/removeBootLoader";
import "./ErrorBoundary.css";

interface ErrorBoundaryState {
  error: unknown;
  failed: boolean;
  failedAt: number;
}

/** A page that crashes soon after a reload would do so forever, so the home page opens instead. */
function restart(failedAt: number): void {
  const [load] = performance.getEntriesByType("navigation") as PerformanceNavigationTiming[];
  if (load?.type === "reload" && failedAt < 60_000) history.replaceState(null, "", "/");
  location.reload();
}

/** Offers a restart instead of a blank page when rendering throws. */
export class ErrorBoundary extends Component<{ children: ReactNode }, ErrorBoundaryState> {
  override state: ErrorBoundaryState = { error: null, failed: false, failedAt: 0 };

  static getDerivedStateFromError(error: unknown): ErrorBoundaryState {
    return { error, failed: true, failedAt: performance.now() };
  }

  override componentDidCatch(error: unknown, info: ErrorInfo): void {
    console.error("ErrorBoundary:", error, info.componentStack);
    removeBootLoader();
  }

  override render(): ReactNode {
    const { error, failed, failedAt } = this.state;
    if (!failed) return this.props.children;
    return (
      <main className="error-screen" role="alert">
        <h1>Něco se pokazilo</h1>
        <pre>{error instanceof Error ? error.message : String(error)}</pre>
        <p>Data zůstala uložená, appka se jen načte znovu.</p>
        <button type="button" className="btn btn--primary" onClick={() => restart(failedAt)}>
          Restartovat appku
        </button>
      </main>
    );
  }
}
