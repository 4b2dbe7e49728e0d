// Replaces Framework7's palette generator: it is a tenth of the bundle, and our colours are in CSS.
export const materialColors = () => ({});
