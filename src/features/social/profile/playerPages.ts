import { Feature } from '#data/features';
import { type KnownClass, use } from '#platform/core/classes';
import { HeroEquips } from '#player/equipment/HeroEquips';
import { NewFunction } from '#player/functions/NewFunction';
import { Item } from '#player/items/index';
import { Player } from '#player/Player';
import { OthersEquipInfo } from '#player/profiles/OthersEquipInfo';
import type { PlayerStruct } from '#player/profiles/PlayerStruct';

/** Content that a tab shows in the window about a player. */
export interface Page {
  readonly slots?: {
    readonly records: readonly unknown[];
    readonly renderer: KnownClass;
    readonly skin: string;
  };
  readonly companion?: Companion;
  /** IDs that determine how the figure looks. 0 stands for the look of the player's own figure. */
  readonly hero?: readonly [avatarId: number, weaponId: number, fashionId: number];
  readonly figure?: { readonly res: string; readonly action: string };
  readonly effect?: string;
}

export interface Companion {
  readonly record: any;
  readonly level: number;
  readonly ability: number;
  readonly stars?: number;
}

/** Returns the content of a tab. `other` is another player, or undefined for the player's own profile. */
type Reader = (other: PlayerStruct | undefined) => Page | undefined;

const SLOTS = 8;

const equipment: Reader = other => {
  const look = { renderer: 'EquipItemBase', skin: 'EquipItemSkin4' } as const;
  if (!other) {
    return { slots: { ...look, records: HeroEquips.in?.getNormalEquipInfos() ?? [] }, hero: [0, 0, 0] };
  }
  const { id, weaponId = 0, fashionId = 0, equips = [] } = other.avatarInfo ?? {};
  const records: OthersEquipInfo[] = [];
  for (let slot = 1; slot <= SLOTS; slot++) {
    const piece = equips.find(({ slotId }) => slotId === slot);
    records.push(new OthersEquipInfo(piece, slot, records));
  }
  return { slots: { ...look, records }, hero: id ? [id, weaponId, fashionId] : undefined };
};

const soldier: Reader = other => {
  const id = other ? other.soldierId : Player.in?.battleSoldierId;
  const record = id && use('SoldierCon')?.sysInfo.getInfoById(id);
  if (!record) return undefined;
  const info = other?.soldierInfo;
  const exterior = record.exteriors[info?.fashionId ?? record.fashionId];
  return {
    companion: {
      record,
      level: info?.lv ?? record.sysInfo.levelInfo.level,
      ability: info?.soldierAbility ?? record.ability,
      stars: info?.starLv ?? record.star,
    },
    figure: { res: (exterior ?? record).effectRes, action: record.effectActionName },
  };
};

const warSpirit: Reader = other => {
  const id = other ? other.warSpiritId : Player.in?.battleWarSpiritId;
  const record = id && Player.in?.warSpirtCon?.getInfo(id);
  if (!record) return undefined;
  const info = other?.warSpiritStruct;
  return {
    companion: { record, level: info?.lv ?? record.level, ability: info?.warSpiritAbility ?? record.ability },
    figure: { res: record.dragonBones, action: 'idle' },
  };
};

const spirit: Reader = other => {
  const record = other
    ? spiritOf(other)
    : NewFunction.isOpen(Feature.SPIRITS) && use('SpiritCon')?.sysInfo.defaultInfo;
  if (!record) return undefined;
  // The slots can't be tapped here, so they have no red points.
  for (const slot of record.slotInfoArr) slot.redType = 0;
  const slots = {
    records: record.slotInfoArr,
    renderer: 'SpiritSlotItem',
    skin: 'SpiritSlotItemSkin2',
  } as const;
  if (!record.isBattle) return { slots, effect: record.deformatRes };
  const res = record.getExteriorDataById(record.selectedExteriorId)?.dragonBones ?? record.effectRes;
  return { slots, figure: { res, action: record.effectActionName } };
};

/** Creates a spirit with the data of another player. Returns undefined if the spirit has no equipment. */
function spiritOf({ spiritStruct: info }: PlayerStruct) {
  const SpiritSysInfo = use('SpiritSysInfo');
  if (!info?.equips.length || !SpiritSysInfo) return undefined;
  const system = new SpiritSysInfo(true);
  system.set_upSpiritId(info.id);
  const record = system.defaultInfo;
  if (!record) return undefined;
  record.selectedExteriorId = info.fasId;
  for (const { slotId, id, extra } of info.equips) {
    record.getSlotInfoById(slotId)?.set_spiritEquip(Item.getItemObject(0, id, 1, extra));
  }
  for (const { slotId, forgeLv, soulLv, awardLv } of info.slots) {
    const slot = record.getSlotInfoById(slotId);
    slot?.strengthenInfo.set_lvIndex(forgeLv);
    slot?.soulInfo.set_lvIndex(soulLv);
    slot?.set_awardLv(awardLv);
  }
  return record;
}

/**
 * Functions that return the content of a tab. The key is the tab's `tFuncId`. A tab is hidden if its function returns
 * undefined.
 */
export const PAGES: Readonly<Record<number, Reader>> = {
  [Feature.EQUIPMENT]: equipment,
  [Feature.SOLDIERS]: soldier,
  [Feature.WAR_SPIRITS]: warSpirit,
  [Feature.SPIRITS]: spirit,
};

/**
 * Icons of the companions that fight beside the player. An entry consists of the icon's name, the type of its tip, and
 * a function that returns the companion.
 */
export const FOLLOWERS = [
  [
    'petIcon',
    40_004,
    (other?: PlayerStruct) => {
      const info = other?.petInfo;
      const record = use('PetCon')?.petSysInfo.getPetInfoById(other ? info?.id : Player.in?.battlePetId);
      return info ? record?.getTempInfo(info.lv, info.star) : record;
    },
  ],
  [
    'periIcon',
    40_005,
    (other?: PlayerStruct) => {
      const info = other?.periInfo;
      const id = other ? info?.id : Player.in?.battlePeriId;
      const record = use('PeriCon')?.periSysInfo.getPeriInfoById(id);
      return info ? record?.getTempInfo(info.lv, info.jjlv, info.starLv) : record;
    },
  ],
  [
    'stoicIcon',
    40_006,
    (other?: PlayerStruct) => {
      const info = other?.stoicInfo;
      const id = other ? info?.id : Player.in?.battleStoicId;
      const record = use('StoicCon')?.stoicSysInfo.getStoicInfoById(id);
      return info ? record?.getTempInfo(info.lv, info.imgId, info.fmlv) : record;
    },
  ],
] as const;
