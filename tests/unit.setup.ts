// React's `act` asks for it.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
