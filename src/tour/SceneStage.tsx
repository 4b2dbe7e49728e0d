import { Component, type ReactNode, Suspense } from "react";
import "./SceneStage.css";

const sceneWidth = 360;

/** Scenes are laid out at 360 × 290 and scaled to the stage as a whole. */
function followWidth(stage: HTMLDivElement) {
  const observer = new ResizeObserver(() =>
    stage.style.setProperty("--scene-scale", String(stage.offsetWidth / sceneWidth)),
  );
  observer.observe(stage);
  return () => observer.disconnect();
}

/** Stays empty while its scene loads, and when that fails to load or render. */
export class SceneStage extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown): void {
    console.warn("A scene of the tour failed", error);
  }

  override render(): ReactNode {
    return (
      <div ref={followWidth} className="scene-stage">
        {!this.state.failed && <Suspense>{this.props.children}</Suspense>}
      </div>
    );
  }
}
