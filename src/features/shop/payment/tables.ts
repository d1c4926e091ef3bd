declare module '#data/tables' {
  interface Tables {
    PlatformGiftData: PlatformGiftData[];
  }
}

/** What a platform gives its players for being there. */
export interface PlatformGiftData {
  id: number;
}
