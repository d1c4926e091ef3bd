import { DropGroupUtils } from '#data/DropGroupUtils';
import type { Loaded } from '#data/rows';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { UIView } from '#ui/UIView';
import { listNamedRewards } from '#ui/widgets/listRewards';
import type { QQVipShareWindowViewSkin } from './skins';

/** `giftType` of gifts whose name is shown. Other gifts belong to a VIP level. */
const BY_NAME = 2;

interface Exchange {
  /** 0 if the player has received the gift, otherwise the ID of the error message. If negative, only the items appear. */
  readonly result: number;
  /** 1 if the player had already claimed the gift. */
  readonly repeat: number;
  readonly giftData: Loaded<'PlatformGiftData'>;
}

export interface QQVipShareWindowView extends PartsOf<typeof QQVipShareWindowViewSkin> {}

/** Window that shows the result after the player has claimed a gift of the platform. */
export class QQVipShareWindowView extends UIView<Exchange> {
  static override skin = 'QQVipShareWindowViewSkin';

  protected override initUI(): void {
    listNamedRewards(this.itemList, 3);
  }

  override update(): void {
    if (!this.params) return;
    const { result, repeat, giftData } = this.params;
    if (result > 0) {
      this.currentState = '1';
      this.titleTxt.text = Msg.getContent('welfarehall_get_fail');
      this.#say(Msg.getPHE(result));
      this.promptTxt.visible = false;
      return;
    }
    this.itemList.collection = DropGroupUtils.getAllDropItems(giftData.dropId ?? 0);
    if (result) return;
    this.promptTxt.visible = !!giftData.dailyGift;
    if (giftData.giftType === BY_NAME) this.#showNamed(repeat, giftData.name);
    else this.#showLevel(repeat, giftData.vipLevel);
  }

  #showNamed(repeat: number, name = ''): void {
    this.currentState = '2';
    this.promptTxt.text = Msg.getContent('pvip_remember_tomorrow_msg');
    if (repeat === 0) {
      this.titleTxt.text = Msg.getContent('welfarehall_get_success');
      this.#say(Msg.getPHE('pvip_congratulate_msg', name));
    } else if (repeat === 1) {
      this.titleTxt.text = Msg.getContent('pvip_repeat_title');
      this.#say(Msg.getContent('pvip_has_reward_msg'));
    }
  }

  #showLevel(repeat: number, level = 0): void {
    this.promptTxt.text = Msg.getContent('pvip_remeber_get_reward_msg');
    this.titleTxt.text = Msg.getContent('welfarehall_get_success');
    if (repeat === 0) {
      this.currentState = '2';
      this.#say(Msg.getPHE('pvip_vip_gift_msg', level));
    } else if (repeat === 1) {
      this.currentState = '1';
      this.#say(Msg.getPHE('pvip_has_reward_vip_msg', level));
    }
  }

  #say(text: string): void {
    this.msgTxt.markup = text;
  }
}

classes.register('QQVipShareWindowView', QQVipShareWindowView);
