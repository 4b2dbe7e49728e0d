import { type PluginListenerHandle, registerPlugin } from "@capacitor/core";

interface SpeechRecognitionPlugin {
  /** A refusal resolves too. */
  requestPermissions(): Promise<{ speechRecognition: string }>;
  start(options: { language: string; partialResults: boolean; popup: boolean }): Promise<unknown>;
  /** Stops, but never resolves on Android. */
  stop(): Promise<void>;
  isListening(): Promise<{ listening: boolean }>;
  addListener(
    event: "partialResults",
    listener: (result: { matches?: string[] }) => void,
  ): Promise<PluginListenerHandle>;
}

/** The phone's speech recognizer. Browsers have the Web Speech API instead. */
export const phoneRecognizer = registerPlugin<SpeechRecognitionPlugin>("SpeechRecognition");
