import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PlatformGiftData: PlatformGiftData[];
  }
}

/** Gift of a platform to its players. The id is that of its goods. */
export interface PlatformGiftData {
  id: number;
  dropId?: number;
  /** 2 is a gift with a name. Any other value is the gift of a platform's VIP level. */
  giftType?: number;
  /** Available each day, so the window reminds the player to come back. */
  dailyGift?: boolean | number;
  name?: string;
  vipLevel?: number;
}

export const rules: TableRules = { refs: { PlatformGiftData: { dropId: 'DropGroupData' } } };
