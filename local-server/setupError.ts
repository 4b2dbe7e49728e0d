/** Something outside the program prevents its start. The message says all that the user needs. */
export class SetupError extends Error {}
