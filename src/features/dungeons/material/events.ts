declare module '#platform/core/App' {
  interface AppEvents {
    /** A dungeon was swept (c362); several have changed (c363). */
    c362: undefined;
    c363: undefined;
  }
}

export {};
