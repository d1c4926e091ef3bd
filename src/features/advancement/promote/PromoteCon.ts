/*
 * Connects the promotion systems with the server, the heroes and the red points. A request method
 * looks up the unlocked system, refuses what can't work, settles the price and calls `owner.hall`.
 * The matching `on…` method later writes the answer into the system's modules and has the red
 * points checked again. `onCreate` has to fill the lookup maps first, because requests, answers
 * and attributes all find their system through them. The attributes take a path of their own:
 * `#give` collects them from the modules and hands them to the three `GivenAtts` stores.
 */
import { Claim } from '#data/Claims';
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { BagItems } from '#player/bag/BagItems';
import { wearOnce } from '#player/bag/wearOnce';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom, holds } from '#player/growth/GrowthCom';
import type { FuncChanges } from '#player/HeroCom';
import { Equip, Item } from '#player/items/index';
import type { RedCheck } from '#player/PlayerCom';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import type { promoteCalls } from './calls';
import { AWAKENING } from './PromoteAwakeModuleInfo';
import { CALL, HELP } from './PromoteLevelModuleInfo';
import { PromoteSysInfo } from './PromoteSysInfo';
import { redCode } from './redPoints';
import { registerRemindFlag, unregisterRemindFlag, updateRemindFlag } from './remindFlags';

const TYPES = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11];
// Promotion types whose page shows the player's soldier or pet.
const SOLDIER = 2;
const PET = 6;

/** Promotion types whose page shows the player's peri. */
export const PERI = [HELP, CALL];
/** Promotion types whose page shows the player's own figure. */
export const PLAYER = [1, 10, 11];

/**
 * Difference between the equipment part of a slot (31 and above) and the server's number of the slot (1 and
 * above).
 */
const BEFORE_FIRST_PART = 30;
/**
 * `kind` of an equipment change that empties the slot.
 */
const TAKEN_OFF = 2;
// Values of `kind` for claiming an award
export const ONCE = 1;
export const DOUBLED = 2;
/**
 * Opens when a level with a priced award is reached and closes when an award has been claimed.
 */
const CELEBRATION = 'SuccessPromoteView';

/**
 * What the modules of one system give. `buffIds` holds numbers instead of attributes and therefore
 * has its own group of key patterns in `_promoteAtt`.
 */
interface ModuleAtts {
  readonly levelAtts: Prop[];
  readonly awakeAtts: Prop[];
  readonly pelletAtts: Prop[];
  readonly buffIds: readonly number[];
}
/**
 * Stored once for each skill of a system.
 */
interface SkillAtts {
  readonly skillAtts: Prop[];
}
/**
 * Stored once for each equipment part of a system.
 */
interface EquipAtts {
  readonly baseAtts: Prop[];
  readonly randomAtts: Prop[];
}

/** Conditions of the red points, by kind. */
const CHECKS: Readonly<Record<string, (system: PromoteSysInfo, index: number) => boolean>> = {
  UP_GRADE: ({ levelModuleInfo: { isFullLevel, consumeItem, consumeNumber } }) =>
    !isFullLevel && holds(consumeItem, consumeNumber),
  PELLET_USE: ({ pelletModuleInfo }) => holds(pelletModuleInfo.consumeItem, 1),
  // The last level has no price to pay, so the point needs a further level as well as the
  // material.
  AWAKE_BTN: ({ awakeModuleInfo: { isOpen_Awake, isFullLevel, consumeItem, consumeNumber } }) =>
    isOpen_Awake && !isFullLevel && holds(consumeItem, consumeNumber),
  // One part with better equipment in the bag is enough.
  AUTO_WEAR: ({ equipModuleInfo }) =>
    equipModuleInfo.equipType.some(part => equipModuleInfo.checkSlotEquipCanChange(part)),
  // An index beyond the system's parts finds no part and gives no red point.
  EQUIP_SLOT: ({ equipModuleInfo }, index) => {
    const part = equipModuleInfo.equipType[index - 1];
    return !!part && !!equipModuleInfo.checkSlotEquipCanChange(part);
  },
  SKILL_UP({ skillModuleInfo }, index) {
    const skill = skillModuleInfo.promoteSkillInfoArr[index - 1];
    return !!skill?.isActive && !skill.isFullLevel && holds(skill.consumeItem, skill.consumeNumber);
  },
  REWARD_ITEM: (system, index) => !!system.getRewardInfoByIndex(index)?.isCanGet,
};

/** Stores the eleven promotion systems. Their state changes only when the server answers. */
export class PromoteCon extends GrowthCom implements Handles<typeof promoteCalls> {
  static in: PromoteCon | undefined;
  static readonly registerRemindFlag = registerRemindFlag;
  static readonly unregisterRemindFlag = unregisterRemindFlag;
  static readonly updateRemindFlag = updateRemindFlag;

  /** Function ID of awakening. Each promotion system also has its own function ID. */
  protected override readonly funcId = AWAKENING;
  /**
   * Makes one check for each pair of type and kind: 11 × 7 = 77.
   */
  protected override readonly redChecks = TYPES.flatMap(type =>
    Object.entries(CHECKS).map(([kind, check]): RedCheck => {
      // `index` is the number of a slot, skill or award, from 1.
      const isRed = (index = 1) => {
        // Looked up on each check, because the maps are still empty when this field is
        // initialized. A type without a table row gives no red point.
        const system = this.getSysInfoByType(type);
        return !!system && check(system, index);
      };
      return [redCode(kind, type), isRed];
    }),
  );

  /**
   * `#give` passes only the system ID, for `{0}`. The store numbers the last placeholder itself,
   * as in `Prm_id_7_lv_0`.
   */
  private readonly _promoteAtt = new GivenAtts<ModuleAtts>(
    this,
    { levelAtts: 'Prm_id_{0}_lv_{1}', awakeAtts: 'Prm_id_{0}_ake_{1}', pelletAtts: 'Prm_id_{0}_pet_{1}' },
    { buffIds: 'Prm_id_{0}_bf_{1}' },
  );
  /**
   * The skill ID in the key keeps the skills of one system from overwriting each other, as in
   * `Prm_id_7_skId_31_sk_0`.
   */
  readonly #skillAtt = new GivenAtts<SkillAtts>(this, { skillAtts: 'Prm_id_{0}_skId_{1}_sk_{2}' });
  readonly #equipAtt = new GivenAtts<EquipAtts>(this, {
    baseAtts: 'Prm_id_{0}_sId_{1}_base_{2}',
    randomAtts: 'Prm_id_{0}_sId_{1}_rand_{2}',
  });
  /**
   * Has to stay below the three stores, because fields are initialized from top to bottom.
   */
  protected override readonly given = [this._promoteAtt, this.#skillAtt, this.#equipAtt];

  /**
   * Both maps hold the same objects. Red points look systems up by type, server messages by ID.
   */
  private readonly _promoteSysInfoDic_Type = new Map<number, PromoteSysInfo>();
  private readonly _promoteSysInfoDic_Id = new Map<number, PromoteSysInfo>();
  private _promoteSysInfoArr: readonly PromoteSysInfo[] = [];
  /** Promotion systems by equipment part. */
  private readonly _equipSysInfos = new Map<number, PromoteSysInfo>();
  /**
   * Worn equipment by part. An empty part has no entry.
   */
  private readonly _promoteEquipInfoDic = new Map<number, Equip>();
  /**
   * While this is false, changes of equipment are stored without updating systems or dispatching
   * an event.
   */
  private _isInitFinished = false;

  override onCreate(): void {
    for (const row of Data.getData('UpgradeData')) {
      const system = new PromoteSysInfo(row);
      this._promoteSysInfoDic_Type.set(system.type, system);
      this._promoteSysInfoDic_Id.set(system.id, system);
      // If two systems share a part, the later row wins here. `#systemsOf` finds both.
      for (const part of system.equipModuleInfo.equipType) this._equipSysInfos.set(part, system);
    }
    this._promoteSysInfoArr = [...this._promoteSysInfoDic_Id.values()].sort((a, b) => a.id - b.id);
    // Comes last, so that the systems exist before the base class continues.
    super.onCreate();
  }

  get promoteSysInfoArr(): readonly PromoteSysInfo[] {
    return this._promoteSysInfoArr;
  }
  getSysInfoByType(type: number): PromoteSysInfo | undefined {
    return this._promoteSysInfoDic_Type.get(type);
  }
  getSysInfoById(id: number): PromoteSysInfo | undefined {
    return this._promoteSysInfoDic_Id.get(id);
  }

  /** True once the server has sent the data of the promotion systems. */
  get isInitFinished(): boolean {
    return this._isInitFinished;
  }

  /**
   * Expects the equipment part, such as 33, and not the server's slot number 3.
   */
  getEquipBySlotId(part: number): Equip | undefined {
    return this._promoteEquipInfoDic.get(part);
  }
  /**
   * Depends on the current level of the system that uses the part. Without such a system, the
   * result is 0.
   */
  getMaxEquipLv(part: number): number {
    return this._equipSysInfos.get(part)?.levelModuleInfo.maxEquipLv ?? 0;
  }

  /**
   * Returns the resource name of the figure for a promotion type. The name is empty for the player's own
   * figure.
   */
  getResNameByType(type: number): string | undefined {
    if (PLAYER.includes(type)) return '';
    if (type === SOLDIER) {
      const soldiers = use('SoldierCon')?.sysInfo;
      const soldier = soldiers?.getInfoById(soldiers.upSoldierId);
      // Without a fashion, the soldier's own figure is used. If no soldier is found, the result is
      // `undefined`.
      if (!soldier?.fashionId) return soldier?.effectRes;
      // A fashion without a matching exterior gives an empty name and doesn't fall back to the
      // soldier's own figure.
      return soldier.exteriors[soldier.fashionId]?.effectRes ?? '';
    }
    if (type === PET) {
      const pets = use('PetCon')?.petSysInfo;
      return pets?.getPetInfoById(pets.upPetId)?.effectRes;
    }
    // A type outside all groups gets no `peris` and ends as `undefined`, unlike the empty name for
    // the player's figure.
    const peris = PERI.includes(type) ? use('PeriCon')?.periSysInfo : undefined;
    return peris?.getPeriInfoById(peris.upPeriId)?.effectRes;
  }

  /** Updates the red points of one promotion type. Without `type`, updates those of all types. */
  override triggerRedTip(type?: number): void {
    for (const each of type === undefined ? TYPES : [type]) {
      for (const kind of Object.keys(CHECKS)) RedManager.addCheckType(redCode(kind, each));
    }
  }

  // Requests

  #open(id: number): PromoteSysInfo | undefined {
    // Common entry of the requests. An unknown ID and a locked system both give `undefined`, and
    // the callers then stop.
    const system = this.getSysInfoById(id);
    return system && this.isOpen(true, system.funcId) ? system : undefined;
  }

  modeUpGrade(id: number, autoBuy = false, hideMaterial = false): void {
    const level = this.#open(id)?.levelModuleInfo;
    if (!level || refuses([level.isFullLevel, 'common_max_lv'])) return;
    const asking = { key: `modeUpGrade${id}`, action: 'promote_up_grade', autoBuy, hideMaterial };
    // The price is passed as a function, so that it can be read again if the level changes before
    // the player confirms.
    this.pay(
      () => level.price,
      asking,
      buys => this.owner.hall.modeUpGrade(id, buys),
    );
  }

  /** Upgrades the promotion system `id` to its next level with a single request. */
  modeUpGradeAll(id: number, autoBuy = false, hideMaterial = false): void {
    const level = this.#open(id)?.levelModuleInfo;
    if (!level || refuses([level.isFullLevel, 'common_max_lv'])) return;
    const asking = { key: `modeUpGradeAll${id}`, action: 'promote_up_grade', autoBuy, hideMaterial };
    // `price` covers one upgrade and `restPrice` the rest of the level. With 750 experience
    // missing, 100 per upgrade and 5 stones each, that is 5 and 40. The second is a function,
    // because an earlier answer may change the level while the question is open.
    this.payAll(
      level.price,
      () => level.restPrice,
      asking,
      buys => this.owner.hall.modeUpGradeAll(id, buys),
    );
  }

  modeSkillUp(id: number, skillId: number): void {
    const skill = this.#open(id)?.skillModuleInfo.getSkillInfoById(skillId);
    // A skill at its last level ends the call without a message.
    if (!skill || skill.isFullLevel) return;
    this.pay(skill.price, {}, () => this.owner.hall.modeSkillUp(id, skillId));
  }

  modeEatElixir(id: number, count: number): void {
    const itemId = this.#open(id)?.pelletModuleInfo.consumeItem;
    if (itemId === undefined) return;
    const owned = BagItems.in?.getItemNumByItemId(itemId) ?? 0;
    // With 4 pellets owned, a count of 4 passes and 5 is refused. Owning none is refused whatever
    // the count.
    if (!owned || count > owned) {
      const name = Item.getItemObject(0, itemId)?.itemTipsColorName ?? '';
      Prompt.msgId('promote_pellet_num_not_enough', owned, name);
    } else this.owner.hall.modeEatElixir(id, count);
  }

  modeAwakenUp(id: number, autoBuy = false): void {
    const awakening = this.#open(id)?.awakeModuleInfo;
    // `#open` has checked the function of the system. Awakening has a function of its own, which
    // must be open too.
    if (!awakening || !this.isOpen()) return;
    const { isOpen_Awake, isFullLevel, price } = awakening;
    if (refuses([!isOpen_Awake, 'promote_awake_not_open'], [isFullLevel, 'common_max_lv'])) return;
    const asking = { key: 'modeAwakenUp', action: 'promote_awake', autoBuy };
    this.pay(price, asking, buys => this.owner.hall.modeAwakenUp(id, buys));
  }

  /** Claims an award. If `kind` is `DOUBLED`, the player pays for the award and gets it twice. */
  getGradeAward(id: number, index: number, kind: number = ONCE): void {
    const award = this.#open(id)?.getRewardInfoByIndex(index);
    if (!award) return;
    // Status 0 means that the level of the award hasn't been reached.
    if (refuses([!award.status, 'promote_reward_no_get'], [award.isHaveGet, 'common_have_get'])) return;
    const send = () => this.owner.hall.getGradeAward(id, index, kind);
    const { costType: moneyType, costNum: moneyNum } = award;
    // A single claim is free and goes out at once. A `kind` other than the two constants sends
    // nothing.
    if (kind === ONCE) send();
    else if (kind === DOUBLED) {
      // The price consists of money alone, so the item part stays 0. An award with `costNum` 50
      // asks for 50 of the currency `costType`.
      this.pay({ itemId: 0, num: 0, moneyType, moneyNum }, { key: 'getGradeAward' }, send);
    }
  }

  useModesEquip(part: number, idx: number): void {
    // The server counts slots from 1, so part 33 is sent as 3.
    wearOnce(idx, () => this.owner.hall.useModesEquip(part - BEFORE_FIRST_PART, idx));
  }

  autoWearEquip({ funcId, equipModuleInfo }: PromoteSysInfo): void {
    if (!this.isOpen(true, funcId)) return;
    // Sends a separate request for each part that has something better, and none for the others.
    for (const part of equipModuleInfo.equipType) {
      const better = equipModuleInfo.checkSlotEquipCanChange(part);
      if (better) this.useModesEquip(part, better.idx);
    }
  }

  changeModeImage(id: number, level: number): void {
    const system = this.#open(id);
    // Images are numbered by level. At level 2 the images 1 and 2 can be chosen, and 3 is refused.
    if (!system || refuses([system.levelModuleInfo.level < level, 'promote_level_unenough'])) return;
    this.owner.hall.changeModeImage(id, level);
  }

  // Answers

  onLoadModeInfos(equips: readonly Struct<'ModeEquip'>[], modes: readonly Struct<'ModeInfo'>[]): void {
    // The server's slot 3 is stored as part 33. The equipment has to be in the map before
    // `updateAtts` runs for the systems that use the part.
    for (const { slotId, id, extra } of equips) {
      const part = slotId + BEFORE_FIRST_PART;
      this.#wear(part, id, extra);
      for (const { equipModuleInfo } of this.#systemsOf(part)) equipModuleInfo.updateAtts();
    }
    for (const mode of modes) {
      const system = this.getSysInfoById(mode.modeId);
      if (!system) continue;
      // The level comes first, because later steps depend on it: awakening opens only from a
      // certain level, and an image above the level isn't accepted.
      system.levelModuleInfo.setLevelAndExp(mode.gradeLv, mode.exp, mode.tempExp);
      system.pelletModuleInfo.set_num(mode.elixirEatNum);
      system.awakeModuleInfo.set_level(mode.awakenLv);
      for (const { skillId, lv } of mode.skills)
        system.skillModuleInfo.getSkillInfoById(skillId)?.set_level(lv);
      system.set_showImgId(mode.imgId);
      // The server lists only the awards already claimed.
      for (const index of mode.awards) system.getRewardInfoByIndex(index)?.set_status(Claim.TAKEN);
    }
    // Later loads update the data without dispatching `promotionsLoaded` again. The flag is set
    // before the event, so that listeners already see the data as loaded.
    const isFirst = !this._isInitFinished;
    this._isInitFinished = true;
    if (isFirst) App.dispatch(Events.promotionsLoaded);
    this.refreshAllHero();
    this.triggerRedTip();
  }

  onModeUpGrade(ret: number, id: number, level: number, exp: number, tempExp: number): void {
    const system = this.getSysInfoById(id);
    // The refusal is checked first, so its message appears even if the ID is unknown.
    if (isRefused(ret) || !system) return;
    const { levelModuleInfo, type } = system;
    // Has to run before the new level is stored, because the comparison needs the old one. Gaining
    // experience alone doesn't touch the offers.
    if (level !== levelModuleInfo.level) use('TimeLimitCon')?.onDiscountRedPoint(type, true);
    levelModuleInfo.setLevelAndExp(level, exp, tempExp);
    this.triggerRedTip(type);
  }

  onModeGradeChanged(id: number, level: number): void {
    const award = this.getSysInfoById(id)?.getRewardInfoByLv(level);
    // Only awards with a price are celebrated. For the others the answer has no effect here.
    if (award?.costType) UI.in.openUI(CELEBRATION, award);
  }

  onModeSkillUp(ret: number, id: number, skillId: number, level: number): void {
    const system = this.getSysInfoById(id);
    if (isRefused(ret) || !system) return;
    system.skillModuleInfo.getSkillInfoById(skillId)?.set_level(level);
    this.triggerRedTip(system.type);
  }

  onModeEatElixir(ret: number, id: number, _num: number, total: number): void {
    const system = this.getSysInfoById(id);
    if (isRefused(ret) || !system) return;
    // The total replaces the stored count, so an answer that arrives twice doesn't count twice.
    system.pelletModuleInfo.set_num(total);
    this.triggerRedTip(system.type);
  }

  onModeAwakenUp(ret: number, id: number, level: number): void {
    const system = this.getSysInfoById(id);
    if (isRefused(ret) || !system) return;
    system.awakeModuleInfo.set_level(level);
    this.triggerRedTip(system.type);
  }

  onGetGradeAward(ret: number, id: number, index: number): void {
    const system = this.getSysInfoById(id);
    if (isRefused(ret) || !system) return;
    // The award has to be marked before the red points are checked, because `REWARD_ITEM` reads
    // its status.
    system.getRewardInfoByIndex(index)?.set_status(Claim.TAKEN);
    this.triggerRedTip(system.type);
    UI.in.closeUI(CELEBRATION);
  }

  onModeEquipsChange(kind: number, slotId: number, id: number, extra: string): void {
    const part = slotId + BEFORE_FIRST_PART;
    // For equipment taken off, the ID in the answer is ignored and 0 clears the part.
    this.#wear(part, kind === TAKEN_OFF ? 0 : id, extra);
    if (!this._isInitFinished) return;
    for (const { equipModuleInfo, type } of this.#systemsOf(part)) {
      equipModuleInfo.updateAtts();
      this.triggerRedTip(type);
    }
    // Dispatched once for each change, after the systems that use the part are up to date.
    App.dispatch(Events.promotionEquipWorn);
  }

  onChangeModeImage(ret: number, id: number, level: number): void {
    // After a refusal the old image stays.
    if (!isRefused(ret)) this.getSysInfoById(id)?.set_showImgId(level);
  }

  /**
   * Searches the systems themselves, because `_equipSysInfos` keeps only one system for each part.
   */
  #systemsOf(part: number): readonly PromoteSysInfo[] {
    return this._promoteSysInfoArr.filter(({ equipModuleInfo }) => equipModuleInfo.equipType.includes(part));
  }

  #wear(part: number, itemId: number, extra: string): void {
    const equip = itemId ? Equip.getItemObject(0, itemId, 1, extra) : undefined;
    // An ID of 0, or one that doesn't give an `Equip`, removes the entry, so no earlier equipment
    // stays behind.
    if (equip instanceof Equip) this._promoteEquipInfoDic.set(part, equip);
    else this._promoteEquipInfoDic.delete(part);
  }

  // Hero attributes

  override onPropsAdd(): void {
    for (const system of this._promoteSysInfoArr) this.onSysPropsAdd(system.id);
  }

  /** Stores the current attributes of a promotion system without changing the heroes. */
  onSysPropsAdd(id: number): void {
    this.#give(id, 'keep');
  }

  updateSysPropById(id: number): void {
    // Unlike `onSysPropsAdd`, this also changes the attributes that the heroes have now.
    this.#give(id, 'replace');
  }

  /** Stores or applies the attributes of a promotion system. A locked system gives no attributes. */
  #give(id: number, how: 'keep' | 'replace'): void {
    const system = this.getSysInfoById(id);
    if (!system) return;
    const isOpen = this.isOpen(false, system.funcId);
    const { levelModuleInfo, awakeModuleInfo, pelletModuleInfo, skillModuleInfo, equipModuleInfo } = system;
    const modules = {
      levelAtts: levelModuleInfo.curAtts,
      awakeAtts: awakeModuleInfo.curAtts,
      pelletAtts: pelletModuleInfo.curAtts,
      buffIds: [system.buffId],
    };
    // `how` is also the name of the store's method. Passing `undefined` withdraws what the system
    // gave before.
    this._promoteAtt[how](isOpen ? modules : undefined, id);
    // Runs for a locked system too, because each skill has its own keys that need clearing.
    for (const { id: skillId, curAtts: skillAtts } of skillModuleInfo.promoteSkillInfoArr) {
      this.#skillAtt[how](isOpen ? { skillAtts } : undefined, id, skillId);
    }
    for (const part of equipModuleInfo.equipType) {
      // A locked system and an empty part both lead to `undefined`, which removes the attributes
      // of earlier equipment.
      const equip = isOpen ? this.getEquipBySlotId(part) : undefined;
      const atts = equip && { baseAtts: equip.getBaseAtts(), randomAtts: equip.getRandomAtts() };
      this.#equipAtt[how](atts, id, part);
    }
  }

  override onPropsRefreshByFunc(changes: FuncChanges): void {
    for (const { funcId } of changes) {
      if (funcId === AWAKENING) {
        this.refreshAllHero();
        // Awakening concerns each system, and the full refresh already covers the remaining
        // changes.
        return;
      }
      const system = this._promoteSysInfoArr.find(each => each.funcId === funcId);
      // The list also contains functions that belong to no promotion system.
      if (!system) continue;
      this.updateSysPropById(system.id);
      use('TimeLimitCon')?.onDiscountRedPoint(system.type, true);
    }
  }
}

classes.register('com.PromoteCon', PromoteCon);
