/*
 * Fills the tips of skills and buffs. Each `update` finds the configuration row, sets the title,
 * icon and level, and passes the descriptions of the current and next level to `describe`, which
 * decides what is visible. A row supplied in the record takes precedence over a lookup by id.
 */
import { ColorUtils } from '#data/ColorUtils';
import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Group } from '#platform/kit/Group';
import type { Label } from '#platform/kit/Label';
import type { PartsOf } from '#platform/kit/skin';
import type { BuffRecord } from '#ui/widgets/icons/BuffIconItem';
import type { SkillRecord } from '#ui/widgets/icons/SkillIconItem';
import { show } from '#ui/widgets/show';
import { BaseTip } from './BaseTip';
import type { BuffTipSkin, SkillTipSkin } from './skins';

/**
 * The parts that `describe` needs. Both tips must have them in their skins.
 */
interface DescribedTip {
  readonly descTxt: Label;
  readonly unlockTxt: Label;
  readonly conditionTxt: Label;
  readonly nextGrp: Group;
  readonly nextDescTxt: Label;
}

/** Shows the current description, the condition for the next level, and the description of the next level. */
function describe(
  tip: DescribedTip,
  { isUnlock = true, conditionTxt = '' }: BuffRecord | SkillRecord,
  desc: string,
  next: string,
): void {
  // An empty condition stays empty instead of becoming a pair of brackets, which the comparisons
  // below rely on.
  const condition = conditionTxt && `（${conditionTxt}）`;
  tip.descTxt.markup = desc;
  // Both labels receive the same text, but at most one is shown: `unlockTxt` while locked,
  // `conditionTxt` once unlocked.
  tip.unlockTxt.markup = tip.conditionTxt.markup = condition;
  show(tip.unlockTxt, !isUnlock && condition !== '');
  show(tip.conditionTxt, isUnlock && condition !== '');
  // The next level needs a condition too, so a next description alone does not show the group.
  show(tip.nextGrp, next !== '' && isUnlock && condition !== '');
  tip.nextDescTxt.markup = next;
}

export interface SkillTip extends PartsOf<typeof SkillTipSkin> {}

/** Tip of a skill. */
export class SkillTip extends BaseTip {
  static override skin = 'SkillTipSkin';

  override update(): void {
    const record: SkillRecord | undefined = this.tipVo?.data;
    const row = record?.skillCfg ?? Data.getItem('SkillDataNew', record?.skillId ?? 0);
    if (!record || !row) return;
    // A missing level or level 0 is treated as level 1.
    const level = record.skillLevel || 1;
    // With 10 entries in `levelList`, level 9 still has a next level and level 10 has none.
    const hasNext = record.isShowNext && level < row.levelList.length;
    this.skillIconItem.data = { skillCfg: row };
    this.panelBottomView.title = row.name;
    this.typeTxt.text = Msg.getSkillTypeMsg(row.type ?? 0);
    this.levelTxt.text = Msg.getPHE('common_level_desc', level);
    const desc = (at: number) => Data.getSkillDesc(row.id, at);
    describe(this, record, desc(level), hasNext ? desc(level + 1) : '');
  }
}

export interface BuffTip extends PartsOf<typeof BuffTipSkin> {}

/** Tip of a buff. */
export class BuffTip extends BaseTip {
  static override skin = 'BuffTipSkin';

  override update(): void {
    const record: BuffRecord | undefined = this.tipVo?.data;
    const row = record?.buffCfg ?? Data.getItem('BuffDataNew', record?.buffId ?? 0);
    if (!record || !row) return;
    const { name, color = 0 } = row;
    const level = record.buffLevel || 1;
    const skinName = this.tipVo?.params?.skinName;
    // Without a skin name in the parameters, the icon keeps its current skin.
    if (skinName) this.buffIconItem.skinName = skinName;
    this.buffIconItem.data = { buffCfg: row };
    this.panelBottomView.title = ColorUtils.getTipsTextByQuality(name, color);
    // The colour doubles as the index of the quality name, so a row without a colour uses the
    // first one.
    const quality = Msg.getContent('common_quality_desc2').split(',')[color] ?? '';
    this.qualityTxt.markup = ColorUtils.getTipsTextByQuality(quality, color);
    show(this.lvlGrp, !!record.showLevel);
    this.lvlTxt.text = Msg.getPHE('common_level_desc', level);
    const desc = (at: number) => Data.getBuffDesc(row.id, at, record.grade);
    // The next description is requested at every level; whether it appears is left to `describe`.
    describe(this, record, desc(level), desc(level + 1));
  }
}

/** Buff tip of the promotion pages. */
export class PromoteBuffTip extends BuffTip {
  /**
   * `update` is inherited, so this skin must provide the parts that `BuffTip` fills.
   */
  static override skin = 'PromoteBuffTipSkin';
}

classes.register('SkillTip', SkillTip);
classes.register('BuffTip', BuffTip);
classes.register('PromoteBuffTip', PromoteBuffTip);
