import { AnimatePresence, type HTMLMotionProps, MotionGlobalConfig, motion } from "motion/react";
import type { ReactNode } from "react";

// With reduced motion everything appears at its end state.
MotionGlobalConfig.skipAnimations = matchMedia("(prefers-reduced-motion: reduce)").matches;

/** Re-exported for the exit animations of pages. */
export { AnimatePresence };

export const motionEase = [0.22, 1, 0.36, 1] as const;

/** For the highlight that slides between tabs or sidebar rows. */
export const pillSpring = { type: "spring", stiffness: 420, damping: 34 } as const;

interface CollapseProps {
  open: boolean;
  children: ReactNode;
  className?: string;
}

export function Collapse({ open, children, className }: CollapseProps) {
  const closed = { height: 0, opacity: 0, overflow: "hidden" };
  return (
    <AnimatePresence initial={false}>
      {open && (
        <motion.div
          className={className}
          initial={closed}
          animate={{ height: "auto", opacity: 1, transitionEnd: { overflow: "visible" } }}
          exit={{ ...closed, pointerEvents: "none" }}
          transition={{ duration: 0.3, ease: motionEase }}
        >
          {children}
        </motion.div>
      )}
    </AnimatePresence>
  );
}

/** A row with layout animation that collapses when it leaves an `AnimatePresence`. */
export function AnimatedRow(props: HTMLMotionProps<"div">) {
  return (
    <motion.div
      layout="position"
      exit={{
        opacity: 0,
        height: 0,
        minHeight: 0,
        paddingTop: 0,
        paddingBottom: 0,
        x: 16,
        overflow: "hidden",
        pointerEvents: "none",
      }}
      transition={{ duration: 0.25, ease: motionEase }}
      {...props}
    />
  );
}
