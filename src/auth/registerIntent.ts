const key = "zelvio_register_intent";

/** Set while a registration is under way: an empty new account takes over the anonymous data. */
export const markRegisterIntent = () => localStorage.setItem(key, "1");
export const clearRegisterIntent = () => localStorage.removeItem(key);
export const hasRegisterIntent = () => localStorage.getItem(key) === "1";
