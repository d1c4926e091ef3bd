import { use } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { Button } from '#platform/kit/Button';
import type { Label } from '#platform/kit/Label';
import { formatCycleTimeStr } from '#ui/common/texts';
import { UI } from '#ui/UI';
import { ActivityPage } from '../ActivityPage';
import type { DynamicActivityData } from '../DynamicActivityData';
import { Forms, type ItemCost, lackOf, openSource } from './costs';

/** The page of a game that an operator has set up. */
export abstract class GamePage<R extends DynamicActivityData> extends ActivityPage<R> {
  declare readonly timeTxt: Label;
  declare readonly helpBtn: Button;
  protected forms!: Forms;

  /** The labels that have places for values. */
  protected abstract get formed(): Label[];

  protected get id(): number {
    return this.viewData?.mainActivityId ?? 0;
  }

  /** Looked up each time: a new list of activities replaces all. */
  protected override get record(): R | undefined {
    return use('DynamicActivityCon')?.recordOf(this.id) ?? this.viewData?.data;
  }

  protected override initUI(): void {
    super.initUI();
    this.forms = new Forms(this.timeTxt, ...this.formed);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.helpBtn, () =>
      UI.in.openUI('IntroductionView', { content: this.record?.getCfg().info ?? '' }),
    );
  }

  protected override showTime(): void {
    const left = formatCycleTimeStr(this.viewData?.remainTime ?? 0);
    this.timeTxt.text = StringUtils.substitute(this.forms.of(this.timeTxt), [left]);
  }

  /** Whether the bag holds enough; else it is shown where there is more. */
  protected canPay(cost: ItemCost, times = 1): boolean {
    const lack = lackOf(cost, times);
    if (lack) openSource(cost.id, lack);
    return !lack;
  }
}
