import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    PlatformGiftData: PlatformGiftData[];
  }
}

/** A gift that a platform gives to its players. `id` is the ID of the goods on the platform. */
export interface PlatformGiftData {
  id: number;
  dropId?: number;
  /** 2 if the gift has its own name. Other values stand for the gift of a VIP level on the platform. */
  giftType?: number;
  /** Whether the player can claim the gift every day. The window then says that the player should come back. */
  dailyGift?: boolean | number;
  name?: string;
  /** VIP level on the platform that the gift is for. */
  vipLevel?: number;
}

export const rules: TableRules = { refs: { PlatformGiftData: { dropId: 'DropGroupData' } } };
