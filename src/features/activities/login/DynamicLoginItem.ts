import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { Red } from '../festivalLogin/ContinueLoginCon';
import { showAmount } from '../turntables/DynamicRouletteResultTips';
import { type ContinuousLoginDayInfo, Sign } from './ContinuousLoginInfo';
import type { DynamicLoginItemSkin, DynSignInItemSkin } from './skins';

const STATES = ['none', 'can', 'has', 'mend', 'high_has'];

type DoubleSign = Omit<PartsOf<typeof DynSignInItemSkin>, keyof PartsOf<typeof DynamicLoginItemSkin>>;
export interface DynamicLoginItem extends PartsOf<typeof DynamicLoginItemSkin>, Partial<DoubleSign> {}

/** A day of a sign-in activity. Some skins have a second button, which signs in twice for the same day. */
export class DynamicLoginItem extends ItemView<ContinuousLoginDayInfo> {
  /** State of the skin for each status of the day. */
  protected readonly states: readonly string[] = STATES;

  protected override addUI(): void {
    super.addUI();
    for (const [kind, button] of [this.signBtn, this.signBtn2].entries()) {
      if (!button) continue;
      this.addL(button, 'tap', () => this.sign(this.data, kind));
    }
  }

  protected sign({ parent, day }: ContinuousLoginDayInfo, kind: number): void {
    DynamicActivityCon.in?.signInOperSign(parent.mainId ?? 0, day, kind);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { status, name } = data;
    this.currentState = this.states[status] ?? 'none';
    this.dayTxt.text = name;
    const [item] = data.get_items();
    this.singleItemView.data = item;
    this.singleItemView.visible = !!item;
    // This red point also depends on the festival's sign-in activity, see `ContinueLoginCon`.
    this.bindItem(this.signBtn, status === Sign.READY ? Red.DAY : 0);

    const late = status === Sign.MISSED ? data.moneyNum : 0;
    if (late) showAmount(this.lateCostView, data.moneyType, late);
    const { signBtn2, costView2, lateCostView2 } = this;
    if (!signBtn2 || !costView2 || !lateCostView2) return;
    signBtn2.label = Msg.getContent(
      status === Sign.READY ? 'turntable_double_sign_in' : 'turntable_mend_sign_in',
    );
    // If both prices have the same currency, their sum is shown as one price.
    const isOnePrice = data.moneyType === data.loginMoneyType;
    showAmount(costView2, data.loginMoneyType, data.loginMoneyNum + (isOnePrice ? late : 0));
    if (late) showAmount(lateCostView2, data.moneyType, late);
    show(lateCostView2, !!late && !isOnePrice);
  }
}

classes.register('DynamicLoginItem', DynamicLoginItem);
