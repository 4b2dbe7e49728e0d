import { useAtomValue } from "jotai";
import { dictationQueueAtom } from "../dictation/dictationQueue";
import { jobProgressAtom } from "../dictation/processDictationJob";
import { useFakeProgress } from "../progress";

export interface QueueProgress {
  /** Of the whole batch. */
  percent: number;
  /** How many dictations wait. */
  badge: number;
  several: boolean;
  spokenStatus: string;
}

/** Null while the queue has nothing to do. */
export function useQueueProgress(): QueueProgress | null {
  const { jobs, done, stopping } = useAtomValue(dictationQueueAtom);
  const server = useAtomValue(jobProgressAtom);
  const [job] = jobs;
  const estimate = useFakeProgress(server ? null : job);
  if (!job && !stopping) return null;

  const batchSize = Math.max(1, done + jobs.length);
  const percent = Math.min(
    99,
    Math.round((done * 100 + (server?.pct ?? estimate ?? 0)) / batchSize),
  );
  const badge = Math.max(1, jobs.length);
  const label =
    server?.label ?? (job?.transcripts.audio ? "Přepisuji záznam" : "Zpracovávám diktát");
  return {
    percent,
    badge,
    several: batchSize > 1 || (stopping && jobs.length > 0),
    spokenStatus: `${label}, ${percent} procent${badge > 1 ? `, fronta ${badge}` : ""}`,
  };
}
