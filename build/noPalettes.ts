// The kit's palette maker is a tenth of the program, and our colours stand in the stylesheets.
export const materialColors = () => ({});
