import { late } from '../data/late';
import type { Prop } from '../data/PropUtils';
import { classes } from '../platform/core/classes';
import type { Props } from '../platform/core/remote/calls';
import type { Remote } from '../platform/core/remote/Mailbox';
import type { Equip } from './items/Equip';
import type { Item } from './items/Item';
import type { PropsOwner } from './Props';

/** What the parts of the player ask of him. */
export interface PlayerLike extends PropsOwner, Props<'Player'> {
  readonly hall: Remote<'Player', 'hall'>;
  /** Days of schedules count from these. */
  readonly openServerTime: number;
  readonly combineServerTime: number;
  /** The companions that items wake. */
  readonly assistController?: {
    readonly isActivateOn: boolean;
    getInfoByItemId(itemId: number): { readonly isActive?: boolean } | undefined;
  };
  readonly avatarTrain?: { getAvatarInfo(id: number): { readonly avatarCfg: object } | undefined };
  checkGradeLevelLimit(level: number, grade: number): boolean;
  checkCurrencyEnough(type: number, amount: number): boolean;
}

type Companions = (id: number) => { readonly heroCfg: object } | undefined;

export interface EquipInfo {
  readonly hasEquip: boolean;
  readonly equip?: Equip;
  /** The candidate when it should take the worn one's place. */
  checkChangeByEquip(candidate: Equip): Equip | undefined;
}

/** What a slot's stars add to what is worn there. */
export interface StarInfo {
  getStarExpAtts(): Prop[];
  getStarLvAtts(): Prop[];
}

/** What a slot of the spirit gives at one grade. */
export interface SpiritSlot {
  readonly atts: Prop[];
  readonly specialAtts: Prop[];
  readonly buffId: number;
}

/**
 * What this folder asks of areas that lie above it and may not be there. A class that tells its own type is
 * reached by `use`, and its line here can go.
 */
interface Neighbours {
  AnimationCon: { add_rareItem(item: Item): void };
  DynamicActivityCon: { triggerRedTip(): void };
  HeroEquips: {
    getEquipInfoBySlotId(slotId: number): EquipInfo | undefined;
    getHeroEquipBySlotId(slotId: number): Equip | undefined;
    getStarInfoBySlotId(slotId: number): StarInfo | undefined;
  };
  NewFunction: { isOpen(funcId: number, showMsg?: boolean): boolean };
  PeriCon: { periSysInfo: { getPeriInfoById: Companions } };
  PetCon: { petSysInfo: { getPetInfoById: Companions } };
  Player: PlayerLike;
  PromoteCon: {
    getEquipBySlotId(slotId: number): Equip | undefined;
    getMaxEquipLv(slotId: number): number;
    getSysInfoById(id: number): PromoteSystem | undefined;
  };
  RebirthCon: { sysInfo: { readonly curGradeMaxLevel: number } };
  RedManager: {
    bindFunc(code: number, check: () => boolean, owner?: unknown): void;
    addCheckType(code: number): void;
    onItemSubtypeChange(subType: number): void;
    onItemIdChange(itemId: number): void;
  };
  RedPrompt: { onItemChange(itemIds: readonly number[]): void };
  ResolveCon: { checkAutoResolve(): void; checkCanResolve(): boolean };
  SoldierCon: { sysInfo: { getInfoById: Companions } };
  SoulSeal: { getSlotName(slotId: number): string };
  SoundUtils: { setMute(channel: number, isMute: boolean): void };
  SpiritCon: {
    cpsSysInfo: {
      getGradeInfoByGrade(
        grade: number,
      ): { getSlotInfoBySlotId(slotId: number): SpiritSlot | undefined } | undefined;
      getTempSlotInfoArr(item: Item, awardLv: number): SpiritSlot[];
    };
  };
  StoicCon: { stoicSysInfo: { getStoicInfoById: Companions } };
  SystemAlertManager: { showGainAlert(gain: Gain): void; showGainItemAlert(gain: Gain): void };
  TalismanCon: {
    viewGetSlotList(): { readonly isEmpty: boolean; readonly equipPart: number; readonly quality: number }[];
  };
  XingNengHelp: { reset(): void };
}

interface PromoteSystem {
  readonly funcId: number;
  readonly name: string;
  readonly levelModuleInfo: { readonly level: number; readonly isFullLevel: boolean };
}

/** What the player is told of an item that he gains. */
export interface Gain {
  readonly itemColorName: string;
  readonly color: number | undefined;
  readonly fromId: number;
  num: number;
}

export function neighbour<K extends keyof Neighbours>(name: K): Neighbours[K] | undefined {
  return late(name);
}

interface WearPrompt {
  /** The best new piece for each slot. */
  readonly goodsMap: Map<number, Equip>;
  readonly in?: { updateGoodsList(): void };
}

/** The class that offers better equipment. Its candidates are gathered before there is such an offer. */
export const wearPrompt = () => classes.find('EquipWearPromptMgr') as unknown as WearPrompt | undefined;
