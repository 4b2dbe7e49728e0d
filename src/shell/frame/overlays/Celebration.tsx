import { useAtom } from "jotai";
import { PartyPopper } from "lucide-react";
import { motion } from "motion/react";
import { useEffect, useState } from "react";
import { createPortal } from "react-dom";
import { type CelebrationRequest, celebrationAtom } from "../../../state/desktopRequests";
import { AnimatePresence } from "../../ds/animation";
import "../../ds/base";
import "./Celebration.css";

const celebrationMs = 3200;

/** Confetti and a card above everything. Clicks pass through, except on the card. */
export default function Celebration() {
  const [request, setRequest] = useAtom(celebrationAtom);
  useEffect(() => {
    if (!request) return;
    const timer = setTimeout(() => setRequest(null), celebrationMs);
    return () => clearTimeout(timer);
  }, [request, setRequest]);

  return createPortal(
    <AnimatePresence>{request && <Party key={request.at} {...request} />}</AnimatePresence>,
    document.body,
  );
}

function Party({ title, text }: CelebrationRequest) {
  return (
    <motion.div
      className="ds celebration"
      data-testid="celebration"
      exit={{ opacity: 0, pointerEvents: "none" }}
      transition={{ duration: 0.3 }}
    >
      <Confetti />
      <motion.div
        className="celebration__card"
        role="status"
        initial={{ scale: 0.6, y: 20, opacity: 0 }}
        animate={{ scale: 1, y: 0, opacity: 1 }}
        transition={{ type: "spring", stiffness: 260, damping: 18 }}
      >
        <span className="ds-tile">
          <PartyPopper />
        </span>
        <h2 className="ds-title ds-title--page">{title}</h2>
        {text && <p>{text}</p>}
      </motion.div>
    </motion.div>
  );
}

const colors = ["#5E6AD2", "#22C55E", "#F5A524", "#EC4899", "#38BDF8", "#8B5CF6", "#14B8A6"];

function randomPiece(_: unknown, index: number) {
  const isRound = index % 3 === 0;
  const width = 6 + Math.random() * 6;
  return {
    "--aside": `${(Math.random() - 0.5) * 900}px`,
    "--rise": `${-(Math.random() * 520 + 120)}px`,
    "--turn": `${Math.random() * 720 - 360}deg`,
    width,
    height: isRound ? width : width * 1.6,
    borderRadius: isRound ? "50%" : undefined,
    background: colors[index % colors.length],
    animationDelay: `${Math.random() * 0.15}s`,
  };
}

function Confetti() {
  const [pieces] = useState(() => Array.from({ length: 70 }, randomPiece));
  return (
    <div className="confetti" aria-hidden>
      {pieces.map((style, index) => (
        <i key={index} style={style} />
      ))}
    </div>
  );
}
