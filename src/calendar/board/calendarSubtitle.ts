/**
 * Joins the three counts into one line; zero cycle and phone parts drop out, `list` stays.
 */
export function calendarSubtitle(counts: { list: number; cycle: number; phone: number }): string {
  const { list, cycle, phone } = counts;
  if (list + cycle + phone === 0) return "Položky s datem a časem";
  const parts = [`${list} s termínem`, cycle && `${cycle} cyklus`, phone && `${phone} z telefonu`];
  return parts.filter(Boolean).join(" · ");
}
