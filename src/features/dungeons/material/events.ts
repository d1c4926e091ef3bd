declare module '#platform/core/App' {
  interface AppEvents {
    /** A dungeon was swept; several were, or their records are new. */
    c362: undefined;
    c363: undefined;
  }

  interface AwaitedEvents {
    /** The month card was bought, or has run out. */
    c320: true;
  }
}

export {};
