import { SpinnerIcon } from "../../shell/controls/SpinnerIcon";
import { MicIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { useRecipeDictation } from "../../voice/capture/useRecipeDictation";
import { VoiceOrb } from "../../voice/capture/VoiceOrb";
import { VoiceStage } from "../../voice/capture/VoiceStage";
import { Transcript } from "../../voice/recording/Transcript";

const phases = {
  idle: { symbol: "🍳", hint: "Řekni název jídla, suroviny a postup vaření." },
  recording: { symbol: "🎙️", hint: "Nahrávám… až domluvíš, stiskni Hotovo." },
  processing: { symbol: "✨", hint: "Sestavuji recept…" },
};

export default function RecipeVoicePage() {
  const { up } = useNavigation();
  const { phase, transcript, error, start, finish, cancel } = useRecipeDictation();
  return (
    <VoiceStage name="recipe-voice">
      <SubHeader
        title="Recept hlasem"
        subtitle="Jedna nahrávka → název, ingredience i postup"
        onBack={up}
      />
      <div className="voice-stage__centre">
        <VoiceOrb live={phase === "recording"}>{phases[phase].symbol}</VoiceOrb>
        <div className="voice-stage__text" aria-live="polite">
          <p className="voice-stage__hint">{phases[phase].hint}</p>
          {transcript && <Transcript text={transcript} />}
          {error && <p className="voice-stage__error">{error}</p>}
        </div>
      </div>
      <div className="voice-stage__actions">
        {phase === "recording" && (
          <button type="button" className="btn" onClick={cancel}>
            Zrušit
          </button>
        )}
        {/* One button for all phases, so that it keeps the focus. */}
        <button
          type="button"
          className="btn btn--primary"
          disabled={phase === "processing"}
          data-once
          onClick={phase === "idle" ? start : finish}
        >
          {phase === "idle" && (
            <>
              <MicIcon /> Spustit nahrávání
            </>
          )}
          {phase === "recording" && "Hotovo"}
          {phase === "processing" && (
            <>
              <SpinnerIcon /> Zpracovávám…
            </>
          )}
        </button>
      </div>
    </VoiceStage>
  );
}
