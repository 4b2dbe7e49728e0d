/** From Monday. */
export const weekdayShortNames = ["po", "út", "st", "čt", "pá", "so", "ne"];

export const weekdayNames = ["pondělí", "úterý", "středa", "čtvrtek", "pátek", "sobota", "neděle"];

export const monthNames = [
  "leden",
  "únor",
  "březen",
  "duben",
  "květen",
  "červen",
  "červenec",
  "srpen",
  "září",
  "říjen",
  "listopad",
  "prosinec",
];

/** Genitive forms, used after a day number: "30. března". */
export const weekRangeMonthNames = [
  "ledna",
  "února",
  "března",
  "dubna",
  "května",
  "června",
  "července",
  "srpna",
  "září",
  "října",
  "listopadu",
  "prosince",
];
