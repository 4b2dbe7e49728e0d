/** Floating-point sums drift: 10.9 + 64.9 + 24.2 is more than 100. */
export function roundMoney(amount: number): number {
  return Math.round(amount * 100) / 100;
}
