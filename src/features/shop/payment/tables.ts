import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PlatformGiftData: PlatformGiftData[];
  }
}

/** What a platform gives its players for being there, by the goods that stand for it. */
export interface PlatformGiftData {
  id: number;
  dropId?: number;
  /** 2: it is told by its name. Any other is the gift of a platform's VIP level. */
  giftType?: number;
  /** There is one each day, of which the player is reminded. */
  dailyGift?: boolean | number;
  name?: string;
  vipLevel?: number;
}

export const rules: TableRules = { refs: { PlatformGiftData: { dropId: 'DropGroupData' } } };
