import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { powerOf } from '#player/growth/Exterior';
import { mergeAtts } from '#player/items/atts';
import { Item, type TalismanEquipItem } from '#player/items/index';
import { RedManager } from '#ui/red/RedManager';
import type { TalismanLevelInfo, TalismanSoulInfo } from './TalismanLevelInfo';

/** Returns a rate as whole percent. Rounds first, because 100 × 0.29 is slightly less than 29. */
const percent = (rate: number) => Math.floor(Math.round(10_000 * rate) / 100);

/** A slot for a talisman. It keeps its levels when the talisman is replaced. */
export class TalismanSlotInfo {
  // ID and extra data of `item`. Unused in this project, but kept for extensions.
  id = 0;
  extra = '';
  item: TalismanEquipItem | undefined;
  /** Attributes of the talisman, including the part that the slot's level adds. */
  levelAtt: Prop[] = [];
  soulAtt: Prop[] = [];
  #level = 1;
  #soulLevel = 1;
  #soulExp = 0;

  private readonly levelInfos: ReadonlyMap<number, TalismanLevelInfo>;
  private readonly soulInfos: ReadonlyMap<number, TalismanSoulInfo>;

  constructor(readonly slotId: number) {
    const { levelInfos, soulInfos } = use('TalismanCon')!;
    this.levelInfos = levelInfos;
    this.soulInfos = soulInfos;
  }

  // State of the slot

  setEquipData(data: Pick<Struct<'TalismanWorn'>, 'slotId' | 'id' | 'extra'> | undefined): void {
    if (data?.slotId !== this.slotId) return;
    this.id = data.id;
    this.extra = data.extra;
    this.item = Item.getItemObject(0, data.id, 0, data.extra) as TalismanEquipItem | undefined;
    this.#updateLevelAtt();
    this.#updateSoulAtt();
  }
  setLevelData(data: Struct<'TalismanSlotState'> | undefined): void {
    if (data?.slotId !== this.slotId) return;
    this.level = data.lv;
    this.soulLevel = data.soulLv;
    this.soulExp = data.soulExp;
  }

  get level(): number {
    return this.#level;
  }
  set level(value: number) {
    if (value === this.#level) return;
    this.#level = value;
    this.#updateLevelAtt();
  }
  get soulLevel(): number {
    return this.#soulLevel;
  }
  set soulLevel(value: number) {
    if (value === this.#soulLevel) return;
    this.#soulLevel = value;
    this.#updateSoulAtt();
  }
  get soulExp(): number {
    return this.#soulExp;
  }
  set soulExp(value: number) {
    if (value === this.#soulExp) return;
    this.#soulExp = value;
    this.#updateSoulAtt();
  }

  #updateLevelAtt(): void {
    const { item, levelInfo } = this;
    if (!item) this.levelAtt = [];
    else if (levelInfo) {
      const raised = item.getBaseAtts().map(att => ({ ...att, value: att.value * (1 + levelInfo.attRate) }));
      this.levelAtt = mergeAtts<Prop>(raised);
    }
  }
  /** Updates the attributes from the soul level. The heroes get these attributes even if the slot is empty. */
  #updateSoulAtt(): void {
    const { soulInfo } = this;
    if (soulInfo) this.soulAtt = mergeAtts(soulInfo.soulAtt, soulInfo.getBaseAtt(this.soulExp));
  }

  // Talisman

  get isEmpty(): boolean {
    return !this.item;
  }
  get subType(): number {
    return this.item?.subType ?? 0;
  }
  get equipPart(): number {
    return this.item?.equipPart ?? 0;
  }
  get quality(): number {
    return this.item?.quality ?? 0;
  }
  get itemColorName(): string {
    return this.item?.itemColorName ?? '';
  }
  /** Name of the image for the empty slot. */
  get defaultIconUrl(): string {
    return `talisman_default_${this.slotId}`;
  }
  /** Name of the large image of the talisman. */
  get talismanIcon(): string {
    return this.item ? `talisman_part_${this.equipPart}` : '';
  }

  get buffData() {
    return this.item?.buffData;
  }
  get buffName(): string {
    return this.buffData?.name || Msg.getPHE('common_nothing');
  }
  get buffDesc(): string {
    return this.#buffDescAt(this.levelInfo);
  }
  get nextBuffDesc(): string {
    return this.#buffDescAt(this.#nextLevelInfo);
  }
  #buffDescAt(row: TalismanLevelInfo | undefined): string {
    return this.buffData
      ? Data.getBuffDesc(this.item?.useBuff, row?.buffLevel ?? 1)
      : Msg.getPHE('common_nothing');
  }

  // Attributes

  /** Attributes of the talisman. `_rate` is the fraction by which the slot's level raises them: 0.35 is 35 percent. */
  get levelAttWithRate(): (Prop & { _rate: number })[] {
    const _rate = this.levelInfo?.attRate ?? 0;
    return (this.item?.getBaseAtts() ?? []).map(att => ({ ...att, _rate }));
  }
  get baseAbility(): number {
    return this.item ? powerOf(this.item.getBaseAtts()) : 0;
  }
  get levelAbility(): number {
    return this.item ? powerOf(this.levelAtt) : 0;
  }
  get soulAbility(): number {
    return this.item ? powerOf(this.soulAtt) : 0;
  }
  get ability(): number {
    return this.levelAbility + this.soulAbility;
  }

  // Level

  private get levelInfo(): TalismanLevelInfo | undefined {
    return this.levelInfos.get(this.level);
  }
  get #nextLevelInfo(): TalismanLevelInfo | undefined {
    return this.levelInfos.get(this.level + 1);
  }
  get isFullLevel(): boolean {
    return !this.#nextLevelInfo;
  }
  get rate(): string {
    return rateOf(this.levelInfo);
  }
  get nextRate(): string {
    return rateOf(this.#nextLevelInfo);
  }
  get bufferRate(): string {
    return this.levelInfo ? Msg.getPHE('talisman_buffer_rate', percent(this.levelInfo.attRate)) : '';
  }
  get upLevelCostId(): number {
    return this.levelInfo?.costID ?? 0;
  }
  get upLevelCostNum(): number {
    return this.levelInfo?.costNumber ?? 0;
  }
  get marketInfo() {
    return this.levelInfo?.marketItem;
  }

  // Soul

  private get soulInfo(): TalismanSoulInfo | undefined {
    return this.soulInfos.get(this.soulLevel);
  }
  get #nextSoulInfo(): TalismanSoulInfo | undefined {
    return this.soulInfos.get(this.soulLevel + 1);
  }
  get isFullSoul(): boolean {
    return !this.#nextSoulInfo;
  }
  get nextSoulAtt(): Prop[] {
    return this.#nextSoulInfo?.soulAtt ?? [];
  }
  get gradeDesc(): string {
    return Msg.getPHE('common_grade_desc_2', this.soulLevel);
  }
  get maxExp(): number {
    return this.soulInfo?.maxExp ?? 0;
  }
  get canUpSoul(): boolean {
    return !!this.soulInfo && this.level >= this.soulInfo.preLevel;
  }
  get soulCondition(): string {
    return this.soulInfo ? Msg.getPHE('talisman_soul_condition', this.soulInfo.preLevel) : '';
  }
  get soulCostId(): number {
    return this.soulInfo?.costId ?? 0;
  }
  get soulCostNum(): number {
    return this.soulInfo?.costNum ?? 0;
  }
  get soulMarketInfo() {
    return this.soulInfo?.marketInfo;
  }

  // Red points

  /**
   * Returns whether the bag has a talisman of the same equipment part with a higher quality. For an empty slot, returns
   * whether the bag has a talisman whose equipment part isn't worn in any slot.
   */
  checkIsBetter(): boolean {
    const talismans = use('TalismanCon');
    const worn = talismans?.viewGetSlotList().map(({ equipPart }) => equipPart) ?? [];
    const held = talismans?.viewGetBagItems() ?? [];
    return held.some(({ equipPart, quality }) =>
      this.item ? equipPart === this.equipPart && quality > this.quality : !worn.includes(equipPart),
    );
  }
  checkCanUpLevel(): boolean {
    if (this.isEmpty || this.isFullLevel) return false;
    return RedManager.checkItemEnough(this.upLevelCostId, this.upLevelCostNum);
  }
  checkCanUpSoul(): boolean {
    if (this.isEmpty || this.isFullSoul || !this.canUpSoul) return false;
    return RedManager.checkItemEnough(this.soulCostId, this.soulCostNum);
  }
}

const rateOf = (row: TalismanLevelInfo | undefined) => (row ? `${percent(row.attRate)}%` : '0');

classes.register('com.TalismanSlotInfo', TalismanSlotInfo);
