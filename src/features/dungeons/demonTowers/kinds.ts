import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';

/** Number of days after the server's opening in which a player without power sees offers. */
export const OFFER_DAYS = 3;

// Values that differ between the two demon towers. Both towers have the same rules and windows.

export const DARK = {
  name: 'DarkTower',
  sceneType: SceneType.DARK_TOWER,
  funcId: Feature.DEMON_TOWERS,
  /** ID of the item that restores power. */
  itemId: 40,
  /** System parameter with the number of items that the player can use per day. */
  max: 'VIT_MAX_NUM',
  // Properties of the player: the power, and the number of items used today.
  power: 'darkTowerPower',
  used: 'darkTowerItemUseNum',
  /** Red point code of the tower's bag. */
  red: 20_615,
  events: {
    fight: Events.darkTowerFight,
    entered: Events.darkTowerEntered,
    power: Events.darkTowerPowerChanged,
    bag: Events.darkTowerBagChanged,
    reset: Events.darkTowerReset,
    unchosen: Events.darkTowerUnchosen,
  },
  noPower: 'dark_tower_power_not_enough',
  powerText: 'dark_tower_power_num_label',
  /** Button on the panel of the tower room that opens another feature. */
  extra: { part: 'diamondBtn', funcId: Feature.DIAMONDS, view: 'DiamondMainView', params: undefined },
  hasGuides: true,
} as const;

export const SOUL = {
  name: 'SoulTower',
  sceneType: SceneType.SOUL_TOWER,
  funcId: 62_083,
  itemId: 1085,
  max: 'SOUL_TOWER_VIT_MAX_NUM',
  power: 'soulTowerPower',
  used: 'SoulTowerItemUseNum',
  red: 120_110,
  events: {
    fight: Events.soulTowerFight,
    entered: Events.soulTowerEntered,
    power: Events.soulTowerPowerChanged,
    bag: Events.soulTowerBagChanged,
    reset: Events.soulTowerReset,
    unchosen: Events.soulTowerUnchosen,
  },
  noPower: 'soul_tower_power_not_enough',
  powerText: 118_032,
  extra: { part: 'cpsBtn', funcId: Feature.WAR_SPIRITS, view: 'WarSpiritMainView', params: '2' },
  hasGuides: false,
} as const;

export type TowerKind = typeof DARK | typeof SOUL;

/**
 * Registers a view class for each of the two towers. For example, "StageView" is registered as
 * "DarkTowerStageView" and "SoulTowerStageView".
 */
export function forBoth<T extends new (...args: any[]) => object>(
  view: string,
  Base: T,
  skin = `${view}Skin`,
): void {
  for (const kind of [DARK, SOUL]) {
    class TowerView extends Base {
      static skin = kind.name + skin;
      static kind: TowerKind = kind;
    }
    classes.register(kind.name + view, TowerView);
  }
}

/** Returns the constants of the tower that a view belongs to. `forBoth` must have registered the view. */
export const kindOf = (view: object): TowerKind => (view.constructor as unknown as { kind: TowerKind }).kind;
export const towerOf = (view: object) => use(kindOf(view).name);

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.darkTowerFight]: undefined;
    [Events.darkTowerPowerChanged]: undefined;
    [Events.darkTowerBagChanged]: undefined;
    [Events.darkTowerReset]: undefined;
    [Events.darkTowerUnchosen]: undefined;
    [Events.soulTowerFight]: undefined;
    [Events.soulTowerPowerChanged]: undefined;
    [Events.soulTowerBagChanged]: undefined;
    [Events.soulTowerReset]: undefined;
    [Events.soulTowerUnchosen]: undefined;
    [Events.darkTowerEntered]: { towerId: number };
    [Events.soulTowerEntered]: { towerId: number };
  }
}
