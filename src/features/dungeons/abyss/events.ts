declare module '#platform/core/App' {
  interface AppEvents {
    /** A first award was claimed; stages were passed without a fight. */
    c536: { id: number };
    c537: undefined;
  }
}

export {};
