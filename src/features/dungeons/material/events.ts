declare module '#platform/core/App' {
  interface AppEvents {
    /** A dungeon was swept; several were, or their records are new. */
    c362: undefined;
    c363: undefined;
  }
}

export {};
