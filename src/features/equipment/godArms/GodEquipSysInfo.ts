import { AbilityUtils } from '#data/AbilityUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { SlotSystem } from '#player/growth/SlotPage';
import { SuitCon } from '#player/suits/SuitCon';
import { GOD_SUITS, GodEquipSlotInfo } from './GodEquipSlotInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.godEquipLoaded]: undefined;
    [Events.godEquipWorn]: { slotId: number };
    [Events.godAttributesChanged]: { slotId: number };
    [Events.godEquipGraded]: { slotId: number };
    [Events.godEquipFailed]: { slotId: number };
    [Events.godAttributeKindChanged]: { slotId: number };
    /** An attribute was refined. `DValue` is its increase. A missing ID stands for all slots or attributes. */
    [Events.godAttributeGrew]: { slotId?: number; propSlotId?: number; DValue?: number };
  }
}

/** Names of the two parts of the initial data. Each part arrives in its own call. */
const LOADS = ['slotInfo', 'godEquip'] as const;
type Load = (typeof LOADS)[number];

/** Stores the god equipment data of the eight equipment slots. */
export class GodEquipSysInfo extends SlotSystem<GodEquipSlotInfo> {
  readonly slotInfoArr: readonly GodEquipSlotInfo[] = [1, 2, 3, 4, 5, 6, 7, 8].map(
    id => new GodEquipSlotInfo(this, id),
  );
  readonly #loaded = new Set<Load>();

  get isInitFinished(): boolean {
    return this.#loaded.size === LOADS.length;
  }
  set_isInitFinished(load: Load): void {
    if (this.#loaded.has(load)) return;
    this.#loaded.add(load);
    if (!this.isInitFinished) return;
    for (const type of GOD_SUITS) SuitCon.in?.sysInfo.valueChange(type);
    App.dispatch(Events.godEquipLoaded);
  }

  getTotalAbility(): number {
    return AbilityUtils.calculateAttListAbility(
      ...this.slotInfoArr.flatMap(({ curBaseAtts, curSpecialAtts }) => [curBaseAtts, curSpecialAtts]),
    );
  }
}

classes.register('com.GodEquipSysInfo', GodEquipSysInfo);
