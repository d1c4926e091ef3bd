declare module '#platform/core/App' {
  interface AppEvents {
    /** A first-pass award was claimed (c536); stages were passed without a fight (c537). */
    c536: { id: number };
    c537: undefined;
  }
}

export {};
