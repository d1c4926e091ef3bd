/*
 * Shows one boss as a view item. `initUI` blanks the portrait and the texts, and `update` fills
 * them from the current `BossInfo`.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { ProgressBar } from '#platform/kit/ProgressBar';
import type { PartsOf } from '#platform/kit/skin';
import { FontMerge } from '#ui/FontMerge';
import { ItemView } from '#ui/ItemView';
import type { BossInfo } from './BossInfo';
import type { BossInfoGroupSkin } from './skins';

const FONT = 'boss_level_1';

export interface BossInfoGroup extends PartsOf<typeof BossInfoGroupSkin> {}

/** Portrait, name and required level of a boss. */
export class BossInfoGroup extends ItemView<BossInfo> {
  static override skin = 'BossInfoGroupSkin';
  /** Undefined in skins without a health bar. */
  declare readonly hpBar: ProgressBar | undefined;

  protected override initUI(): void {
    this.headImg.source = '';
    this.levelTxt.text = this.nameTxt.text = '';
    if (!this.hpBar) return;
    // Truncates instead of rounding, so 999 of 1000 gives 99. For 0 of 0 the division is NaN,
    // which `|| 0` turns into 0.
    this.hpBar.labelFunction = (value, maximum) => `${Math.trunc((value * 100) / maximum) || 0} % `;
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.updateImage(this.headImg, ConstD.getBossIconUrl(data.headPicId));
    this.nameTxt.text = data.bossName;
    // A grade limit wins over the level limit: 3 gives the text `3转` and hides `levelImg`. With 0,
    // the plain level is shown and `levelImg` is visible.
    const grade = data.minGradeLimit;
    this.levelImg.visible = !grade;
    const text = grade ? `${grade}转` : data.minLevelLimit;
    this.levelTxt.text = FontMerge.getKey(FONT, text);
  }
}

classes.register('BossInfoGroup', BossInfoGroup);
