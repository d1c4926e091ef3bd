import { AbilityUtils } from '#data/AbilityUtils';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { type Prop, PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { mergeAtts } from '#player/items/atts';
import type { SpiritEquip } from '#player/items/index';
import { CommonUtils } from '#ui/CommonUtils';
import { ComposeGrade, ComposeGrades } from '../compose/ComposeGrades';
import { ComposeSlot } from '../compose/ComposeSlot';
import type { SpiritGrade } from './tables';

// Codes of the red points on the tabs of `SpiritComposeStackView`.
const GRADE_RED = 20_830;
const SLOT_RED = 20_831;

/**
 * A grade of the equipment for one slot. Its special attributes are active if `spiritEquip` has this grade or a higher
 * one.
 */
export class SpiritCpsSlotInfo extends ComposeSlot<SpiritGrade> {
  override readonly type = SLOT_RED;

  constructor(
    readonly spiritEquip: SpiritEquip | undefined,
    slotId: number,
    step: SpiritGrade,
    /** Unused in this project, but kept for extensions. */
    readonly isTemp = false,
  ) {
    super(slotId, step);
  }

  protected override get names() {
    return Data.getItem('SoulSynthesizingData', this.slotId);
  }
  protected override get wornId(): number | undefined {
    return use('SpiritCon')?.sysInfo.defaultInfo?.getSlotInfoById(this.slotId)?.spiritEquip?.id;
  }
  override get isActive(): boolean {
    return !!this.spiritEquip && this.spiritEquip.equipLv >= this.grade;
  }

  get specialAttId(): number {
    return this.cfg.specialAttId ?? 0;
  }
  get attId(): number {
    return this.cfg.attId ?? 0;
  }
  get reward(): number {
    return this.cfg.reward ?? 0;
  }
  get buffId(): number {
    return this.cfg.buffId ?? 0;
  }
  get buffLevel(): number {
    return this.cfg.buffLevel ?? 0;
  }
  get expRate(): number {
    return this.cfg.expRate ?? 0;
  }

  get atts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.attId);
  }
  get specialAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.specialAttId);
  }
  /** Attributes that the previous grade gives. */
  get preAtts(): Prop[] {
    const { grade, slotId } = this;
    return (grade > 1 && use('SpiritCon')?.cpsSysInfo.getSlotInfo(grade - 1, slotId)?.atts) || [];
  }

  getTempInfo(equip: SpiritEquip | undefined, awardLv: number): SpiritCpsSlotInfo {
    const copy = new SpiritCpsSlotInfo(equip, this.slotId, this.cfg, true);
    copy.set_awardLv(awardLv);
    return copy;
  }

  // Descriptions

  /** Text with the special attributes of this grade. */
  get spStr_1(): string {
    return this.specialAtts
      .map(
        ({ name, value }) =>
          `${Data.getOppProp(name)?.cname ?? ''}+${PropUtils.getCeilValueString(value, name)}`,
      )
      .join('\n');
  }
  /** Text with the power that this grade gives in addition to the previous one. */
  get spStr_2(): string {
    if (!this.attId) return '';
    const lost = this.preAtts.map(att => ({ ...att, value: -att.value }));
    const power = AbilityUtils.calculateAttListAbility(mergeAtts(this.atts, lost));
    return `${Msg.getPHE('common_ability')}+${CurrencyConstD.formatMoney(power)}`;
  }
  get spStr_3(): string {
    if (!this.reward) return '';
    return DropGroupUtils.getAllDropItems(this.reward)
      .map(({ name, num }) => `${name}+${CurrencyConstD.formatMoney(num)}`)
      .join(' ');
  }
  get spStr_4(): string {
    const { buffId, buffLevel } = this;
    if (!buffId) return '';
    const name = Data.getItem('BuffDataNew', buffId)?.name ?? '';
    const level = Msg.getPHE('common_level_desc_1', buffLevel);
    return `${name}${level}\n${Data.getBuffDesc(buffId, buffLevel)}`;
  }
  get spStr_5(): string {
    const { expRate } = this;
    return expRate ? `${Msg.getPHE('talent_exp_rate_name')}+${CommonUtils.numToPercent(expRate)}%` : '';
  }
  override get spStr(): string {
    const head = this.expRate ? `${Msg.getPHE('spirit_slotId_5_special_desc', this.grade)}\n` : '';
    return head + this.spStr_1 + this.spStr_2 + this.spStr_3 + this.spStr_4 + this.spStr_5;
  }
}

export class SpiritCpsGradeInfo extends ComposeGrade<SpiritCpsSlotInfo> {
  constructor(grade: number) {
    super(grade, GRADE_RED, 'spirit_compose_grade_desc');
  }
}

/** All equipment of the spirit that can be composed, by grade and slot. */
export class SpiritCpsSysInfo extends ComposeGrades<SpiritCpsSlotInfo, SpiritCpsGradeInfo> {
  constructor() {
    const slots = Data.getData('SoulSynthesizingData').flatMap(({ id, datas = [] }) =>
      datas.map(step => new SpiritCpsSlotInfo(undefined, id, step)),
    );
    super(slots, grade => new SpiritCpsGradeInfo(grade));
  }

  /**
   * Returns all grades of the equipment for the slot of `equip`. `awardLv` is the highest grade whose reward the player
   * has received.
   */
  getTempSlotInfoArr(equip: SpiritEquip, awardLv: number): SpiritCpsSlotInfo[] {
    return this.gradesOf(equip.slotId).map(slot => slot.getTempInfo(equip, awardLv));
  }
}

classes.register('com.SpiritCpsSysInfo', SpiritCpsSysInfo);
classes.register('com.SpiritCpsGradeInfo', SpiritCpsGradeInfo);
classes.register('com.SpiritCpsSlotInfo', SpiritCpsSlotInfo);
