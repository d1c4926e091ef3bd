import { StringUtils } from '#platform/core/StringUtils';
import type { Button } from '#platform/kit/Button';
import type { Label } from '#platform/kit/Label';
import { formatCycleTimeStr } from '#ui/common/texts';
import { UI } from '#ui/UI';
import { ActivityPage } from '../ActivityPage';
import type { DynamicActivityData } from '../DynamicActivityData';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { type ItemCost, LabelTemplates, lackOf, openSource } from './costs';

/** Base class of pages for games that operators configure. */
export abstract class GamePage<R extends DynamicActivityData> extends ActivityPage<R> {
  declare readonly timeTxt: Label;
  declare readonly helpBtn: Button;
  protected templates!: LabelTemplates;

  /** Labels whose text in the skin has placeholders, such as "{0}/{1}". The page fills the placeholders. */
  protected abstract get templateLabels(): Label[];

  protected get id(): number {
    return this.viewData?.mainActivityId ?? 0;
  }

  /** Current record of the game. Looked up on each use, because a new list of activities replaces all records. */
  protected override get data(): R | undefined {
    return DynamicActivityCon.in?.recordOf(this.id) ?? this.viewData?.data;
  }

  protected override initUI(): void {
    this.templates = new LabelTemplates(this.timeTxt, ...this.templateLabels);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.helpBtn, 'tap', () =>
      UI.in.openUI('IntroductionView', { content: this.data?.getCfg().info ?? '' }),
    );
  }

  protected override showTime(): void {
    const left = formatCycleTimeStr(this.viewData?.remainTime ?? 0);
    this.timeTxt.text = StringUtils.substitute(this.templates.of(this.timeTxt), [left]);
  }

  /** Tells whether the player has enough items. If not, opens a window that shows where to get the missing ones. */
  protected canPay(cost: ItemCost, times = 1): boolean {
    const lack = lackOf(cost, times);
    if (lack) openSource(cost.id, lack);
    return !lack;
  }
}
