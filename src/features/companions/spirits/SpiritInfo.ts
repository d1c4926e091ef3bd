/*
 * Joins a spirit's configuration row with the state of its slots, and derives from them its
 * readiness for battle, skill level, attributes and figure. The constructor creates one slot
 * object per row of `SoulStrengthenData`, and each slot keeps a reference back to the spirit.
 * Changes travel upward along these references: new equipment in a slot calls
 * `update_isCanUpBattle`, and a slot's `onAtts` calls `updateAtts` here, while `onAtts` of this
 * class does the same on `sysInfo`. With `isTemp` set, the spirit dispatches no skill event and
 * leaves the player's exterior records alone.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import type { SoulTreasureData } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { AttSource } from '#player/growth/AttSource';
import type { ExteriorData } from '#player/growth/ExteriorData';
import { mergeAtts } from '#player/items/atts';
import type { SpiritEquip } from '#player/items/index';
import { Player } from '#player/Player';
import { SpiritSlotInfo } from './SpiritSlotInfo';
import { isLoaded } from './SpiritStepInfo';
import type { SpiritSysInfo } from './SpiritSysInfo';

const sumOf = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0);

/** A spirit. It can hatch and fight as soon as `wearNum` of its slots have equipment. */
export class SpiritInfo extends AttSource {
  readonly effectActionName = 'idle';
  readonly slotInfoArr: readonly SpiritSlotInfo[];
  /**
   * Stored result of `update_isCanUpBattle`. It goes stale if the equipment or the spirit in
   * battle changes without a call of that method.
   */
  isCanUpBattle = false;
  curSkillLv = 0;
  /** ID of the exterior in the last request. The window selects this exterior after the answer. */
  curExteriorId = 0;
  #selectedExteriorId = 0;
  /**
   * Strengthening level that every slot must reach, by skill level. A row without `actConditions`
   * counts as 0, so it is met at once.
   */
  readonly #conditions: ReadonlyMap<number, number>;
  /**
   * Filled on the first read of `skillCfgArr` and then kept. An entry is undefined if its skill
   * has no row, which keeps the positions equal to those in `skillList`.
   */
  #skillCfgArr: (Loaded<'SkillDataNew'> | undefined)[] | undefined;

  constructor(
    private readonly sysInfo: SpiritSysInfo | undefined,
    private readonly cfg: SoulTreasureData,
    readonly isTemp = false,
  ) {
    super();
    this.#conditions = new Map(
      (cfg.datas ?? []).map(({ skillLv, actConditions = 0 }) => [skillLv, actConditions]),
    );
    this.slotInfoArr = Data.getData('SoulStrengthenData')
      .map(row => new SpiritSlotInfo(this, row, isTemp))
      .sort((a, b) => a.id - b.id);
  }

  get id(): number {
    return this.cfg.id;
  }
  get name(): string {
    return this.cfg.name ?? '';
  }
  get quality(): number {
    return this.cfg.quality ?? 0;
  }
  get wearNum(): number {
    return this.cfg.wearNum ?? 0;
  }
  get effectRes(): string {
    return this.cfg.dragonBones ?? '';
  }
  /** Name of the effect that is shown before the spirit has hatched. */
  get deformatRes(): string {
    return this.cfg.deformatRes ?? '';
  }
  get heroId(): number {
    return this.cfg.heroId;
  }
  get heroCfg(): Loaded<'HeroData'> | undefined {
    return Data.getItem('HeroData', this.heroId);
  }
  get heroBustUrl(): string | undefined {
    return ConstD.getHeroBust(Data.getItem('HeroResData', this.heroCfg?.guise ?? 0)?.bust) || undefined;
  }

  getSlotInfoById(slotId: number): SpiritSlotInfo | undefined {
    return this.slotInfoArr.find(({ id }) => id === slotId);
  }
  get slotInfoEquipedArr(): SpiritSlotInfo[] {
    return this.slotInfoArr.filter(({ spiritEquip }) => spiritEquip);
  }
  get minEquiped(): SpiritEquip | undefined {
    // `flatMap` with an empty array drops the slots without equipment, so the result is undefined
    // only if no slot has any.
    const worn = this.slotInfoArr.flatMap(({ spiritEquip }) => spiritEquip ?? []);
    return worn.reduce<SpiritEquip | undefined>(
      (least, equip) => (least && least.equipLv <= equip.equipLv ? least : equip),
      undefined,
    );
  }

  get isBattle(): boolean {
    return !!this.sysInfo && this.sysInfo.upSpiritId === this.id;
  }
  update_isCanUpBattle(): void {
    // A spirit that is already in battle can't be sent there again, whatever it wears. If
    // `wearNum` is 3, two equipped slots give false and three give true.
    this.isCanUpBattle = !this.isBattle && this.slotInfoEquipedArr.length >= this.wearNum;
  }

  // Skill. The slot with the lowest strengthening level determines the level of the skill.

  get skillCfgArr(): readonly (Loaded<'SkillDataNew'> | undefined)[] {
    return (this.#skillCfgArr ??= (this.heroCfg?.skillList ?? []).map(id =>
      Data.getItem('SkillDataNew', id),
    ));
  }
  getConditionBySkillLv(skillLv: number): number | undefined {
    return this.#conditions.get(skillLv);
  }
  /**
   * Raises the skill level step by step from its present value, as far as the weakest slot allows.
   * If levels 1, 2 and 3 need 5, 10 and 20 and the slots have strengthening levels 12, 15 and 11,
   * the least is 11 and the loop goes from 0 to 2. In battle the level never drops here; outside
   * battle it is reset to 0.
   */
  update_curSkillLv(): void {
    if (!this.isBattle) {
      this.set_curSkillLv(0);
      return;
    }
    const least = Math.min(...this.slotInfoArr.map(({ strengthenInfo }) => strengthenInfo.lv));
    let level = this.curSkillLv;
    // NaN ends the loop after the last level, even if there are no slots.
    while (least >= (this.getConditionBySkillLv(level + 1) ?? Number.NaN)) level++;
    this.set_curSkillLv(level);
  }
  set_curSkillLv(level: number): void {
    if (!isNewNumber(level, this.curSkillLv)) return;
    this.curSkillLv = level;
    // The new level is stored before the event goes out, so listeners that read `curSkillLv` see
    // the new value. Nothing is sent for a temporary spirit or before loading has finished.
    if (!this.isTemp && isLoaded()) App.dispatch(Events.spiritSkillRaised, { idArr: [this.id] });
  }
  get conditionDesc(): string {
    if (!this.isBattle) return Msg.getPHE('spirit_soul_unlock_condition');
    // There is no condition beyond the last skill level, so the text is then empty. A condition of
    // 0 gives an empty text as well.
    const condition = this.getConditionBySkillLv(this.curSkillLv + 1);
    return condition ? Msg.getPHE('spirit_skill_unlock_condition', condition) : '';
  }

  // Attributes

  protected override makeAtts(): Prop[] {
    // Each slot's `curAtts` covers strengthening and soul but not the worn equipment.
    // `totalAtts_excludeSoul` is the list that adds the equipment and drops the soul part.
    return mergeAtts(...this.slotInfoArr.map(({ curAtts }) => curAtts));
  }
  override get ability(): number {
    return sumOf(this.slotInfoArr.map(({ ability }) => ability));
  }
  protected override onAtts(): void {
    this.sysInfo?.updateAtts();
  }
  get totalAbility_excludeSoul(): number {
    return sumOf(
      this.slotInfoArr.map(
        ({ strengthenInfo, spiritEquip }) => strengthenInfo.ability + (spiritEquip?.ability ?? 0),
      ),
    );
  }
  get totalAtts_excludeSoul(): Prop[] {
    const lists = this.slotInfoArr.flatMap(({ strengthenInfo, spiritEquip }) => [
      strengthenInfo.curAtts,
      spiritEquip?.totalAtts ?? [],
    ]);
    return mergeAtts(...lists);
  }
  get soulAbility(): number {
    return sumOf(this.slotInfoArr.map(({ soulInfo }) => soulInfo.ability));
  }
  get soulAtts(): Prop[] {
    return mergeAtts(...this.slotInfoArr.map(({ soulInfo }) => soulInfo.curAtts));
  }

  // Exteriors. `avatarTrain` of the player stores their records.

  get fashionIdArr(): readonly number[] {
    return this.cfg.fashionId ?? [];
  }
  /** Unused in this project, but kept for extensions. */
  get fashionId(): readonly number[] {
    return this.fashionIdArr;
  }
  getExteriorDataById(id: number): ExteriorData | undefined {
    return Player.in?.avatarTrain?.getExteriorInfo(id);
  }
  getExteriorDataArr(): ExteriorData[] {
    return this.fashionIdArr
      .flatMap(id => this.getExteriorDataById(id) ?? [])
      .filter(({ showDay }) => showDay)
      .sort((a, b) => a.sort(a, b));
  }
  /** ID of the worn exterior; 0 if the spirit wears none. */
  get selectedExteriorId(): number {
    return this.#selectedExteriorId;
  }
  set selectedExteriorId(id: number) {
    if (!isNewNumber(id, this.#selectedExteriorId)) return;
    // Both records are fetched before the field changes, because the old ID is needed to clear the
    // mark of the exterior worn so far. ID 0 stands for none; going from 7 to 0 clears `isSelect`
    // on 7 if it has a record.
    const previous = this.getExteriorDataById(this.#selectedExteriorId);
    const next = this.getExteriorDataById(id);
    this.#selectedExteriorId = id;
    // The spirit of another player must not change the player's own exteriors.
    if (this.isTemp) return;
    if (previous) previous.isSelect = false;
    if (next) next.isSelect = true;
  }
  /** Name of the spirit's animation, or of the worn exterior's animation. */
  get figureRes(): string {
    // An exterior without a record or with an empty animation name falls back to the spirit's own
    // animation.
    return this.getExteriorDataById(this.#selectedExteriorId)?.dragonBones || this.effectRes;
  }
}

classes.register('com.SpiritInfo', SpiritInfo);
