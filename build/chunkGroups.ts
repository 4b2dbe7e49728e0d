import type { Rolldown } from "vite";

/**
 * Left alone, the bundler makes a chunk of every module that two pages share, and a start fetches
 * well over a hundred files. What every start loads anyway is grouped here. A group takes its
 * imports along, except those that an earlier group has.
 */
export const chunkGroups: Rolldown.CodeSplittingGroup[] = [
  { name: "app", tags: ["$initial"] },
  { name: "account", test: /frame[\\/]Account\.tsx$/ },
  { name: "icons", test: /lucide-react/, minShareCount: 2 },
  {
    name: "background",
    test: /(frame[\\/]Background|updates[\\/]UpdateModal|search[\\/]FoundRecords)\.tsx$/,
  },
  { name: "voice", test: /button[\\/]FabVoice\.tsx$/ },
];
