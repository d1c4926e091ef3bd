/*
 * Shows the login gifts as a banner with a figure and an effect above a list with a row for each
 * login day. Window and rows both take their data from `Welfarehall`. A tap on a row only sends
 * the claim, and the row changes when it gets new data. The status of the day then decides which
 * button, mark or label the row shows.
 */
import { Claim } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, type Of, use } from '#platform/core/classes';
import { Shape } from '#platform/engine/Shape';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { allowSeries } from '#ui/widgets/claiming';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import type { ContinuousLoginItemViewSkin, ContinuousLoginViewSkin } from './skins';

const DAY_RED = 11_700;
const TOMORROW = 1;

/**
 * Derived from the controller's list, so the rows follow any change to its items.
 */
type LoginDay = Of<'Welfarehall'>['dailyLoginItemInfoArr'][number];
/**
 * Looks the controller up at each call. The result may be missing, so callers use `?.`.
 */
const hall = () => use('Welfarehall');

export interface ContinuousLoginView extends PartsOf<typeof ContinuousLoginViewSkin> {}

/** Window with gifts for the first days on which the player logs in. A picture shows the next special gift. */
export class ContinuousLoginView extends PanelView {
  static override skin = 'ContinuousLoginViewSkin';
  override commands = [Events.sevenDaysKnown, Events.sevenDaysTaken];
  readonly #figure = new FigureSlot();
  readonly #effect = new EffectSlot();

  /**
   * Clips the figure and its effect to the banner. The shape is a child of `maskRect`, so it
   * starts at 0, 0 and still follows the position of that part.
   */
  protected override initUI(): void {
    const { width, height } = this.maskRect;
    const shape = new Shape();
    shape.rect(0, 0, width, height).fill(0xffffff);
    this.maskRect.addChild(shape);
    this.bustContainer.mask = shape;
  }

  override update(): void {
    this.#showBanner();
    this.itemList.collection = hall()?.dailyLoginItemInfoArr ?? [];
  }

  /**
   * Leaves the banner as it is if there is no look to show.
   */
  #showBanner(): void {
    const look = hall()?.getResObj();
    if (!look) return;
    const { banner, animation, effect, point = '', scale = 1 } = look;
    this.updateImage(this.bannerImg, ConstD.getContinuousLoginBanner(banner));
    this.#figure.show(this.bustContainer, animation);
    this.#effect.show(this.bustContainer, ConstD.getSkillEffectUrl(effect), effect);
    // `point` holds "x:y", so "120:-30" gives x 120 and y -30. An axis without a number keeps its
    // position: "120" moves only x. The scale, in contrast, is set each time.
    const [x, y] = point.split(':').map(Number.parseFloat);
    if (Number.isFinite(x)) this.bustContainer.x = x;
    if (Number.isFinite(y)) this.bustContainer.y = y;
    this.bustContainer.scale.set(scale);
  }

  protected override removeUI(): void {
    this.#figure.dispose();
    this.#effect.dispose();
  }
}

export interface ContinuousLoginItemView extends PartsOf<typeof ContinuousLoginItemViewSkin> {}

/** Row of a login day with its gifts. */
export class ContinuousLoginItemView extends ItemView<LoginDay> {
  static override skin = 'ContinuousLoginItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    // Reads the ID at the time of the tap, so a reused row claims the gift of the day that it
    // shows now.
    this.addL(this.getBtn, 'tap', () => hall()?.reqSeventDayLoginGetRewar(this.data.id));
  }

  override update(): void {
    if (!this.data) return;
    const { id, status, remainingTime, itemArr } = this.data;
    // The first gift gets the large slot and the others go to the list, so three gifts are split
    // into one and two.
    const [first, ...others] = itemArr;
    this.goodsItem.data = first;
    // A reused row would still show the item of another day.
    this.goodsItem.visible = !!first;
    this.itemList.collection = others;
    this.timeTxt.text = String(id);

    // Until a day can be claimed, `remainingTime` 1 shows the label for tomorrow and 3 shows the
    // number of days. Both labels are hidden once the day is ready or taken.
    const isLater = status === Claim.OPEN;
    const isTomorrow = remainingTime === TOMORROW;
    this.getBtn.visible = status === Claim.READY;
    allowSeries(this.getBtn, status);
    this.receivedImg.visible = status === Claim.TAKEN;
    this.nextDayTxt.visible = isLater && isTomorrow;
    this.remainingTimeTxt.visible = isLater && !isTomorrow;
    this.remainingTimeTxt.text = Msg.getPHE('welfarehall_daily_login_remain_time_desc', remainingTime);
    // Without the unbinding, a reused row would keep the red point of the day it showed before.
    if (status === Claim.READY) this.bindItem(this.getBtn, DAY_RED, [id]);
    else this.unbindItem(this.getBtn);
  }
}

classes.register('ContinuousLoginView', ContinuousLoginView);
classes.register('ContinuousLoginItemView', ContinuousLoginItemView);
