import { ConstD } from '#data/ConstD';
import type { ItemLike } from '#data/items';
import { classes, use } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { belowIcons } from '#ui/insets';
import { View } from '#ui/View';
import { EffectSlot } from '../EffectSlot';
import type { GetItemAlertSkin } from './skins';

const EFFECT = 'beibao_lingqu';
/** Its animation begins further down than it shall stand, and ends higher: it has faded before it reaches the icons. */
const [START, RISES] = [964, 70];
/** Below the icons stand the questions of the exam, while it runs. */
const BELOW_EXAM = 90;

export interface GetItemAlert extends PartsOf<typeof GetItemAlertSkin> {}

/** A rare item that the player has just gained. */
export class GetItemAlert extends View {
  static override skin = 'GetItemAlertSkin';
  readonly #shine = new EffectSlot();

  constructor(private readonly item?: ItemLike) {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  protected override addUI(): void {
    super.addUI();
    const aside = use('ImperialExamCon')?.isRunning ? BELOW_EXAM : 0;
    this.plate.top = belowIcons() + RISES + aside - START;
  }

  override update(): void {
    if (!this.item) return;
    super.update();
    this.goodsItem.data = this.item;
    this.itemNameTxt.runs = StringUtils.textToRichText(this.item.itemTipsColorName);
    this.#shine.show(this.effect, ConstD.getUIEffect(`${EFFECT}/`), EFFECT);
  }

  protected override removeUI(): void {
    this.#shine.dispose();
    super.removeUI();
  }
}

classes.register('GetItemAlert', GetItemAlert);
