import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { UIView } from '#ui/UIView';
import type { WeixinSubItemSkin, WeixinSubViewSkin } from './skins';
import type { WxSubInfo } from './WxSub';
import { WxSub } from './WxSub';

/**
 * The player's answers to requests for consent. The keys are the template IDs of the notices. If `errCode` isn't 0, the
 * platform hasn't asked the player.
 */
type Consent = Readonly<Record<string, unknown>> & { readonly errCode?: number };

/** The host page, with the function that asks the player for consent. */
interface Host {
  requestSubscribeMessage?(request: {
    readonly tmplIds: readonly string[];
    success(result: Consent): void;
    fail(reason: unknown): void;
  }): void;
}

const host = (): Host | undefined => (App.isWxGame ? (pageSetting('platform') as Host) : undefined);

export interface WeixinSubView extends PartsOf<typeof WeixinSubViewSkin> {}

/** Window with the notices that the player can subscribe to. */
export class WeixinSubView extends UIView {
  static override skin = 'WeixinSubViewSkin';
  override commands = [Events.noticesKnown, Events.wxSubAwardChanged];

  protected override onOpen(): void {
    WxSub.in?.getWxSubscribes();
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.itemList, 'itemTap', ({ data }) => this.#ask((data as ItemTap<WxSubInfo>).item));
  }

  override update(): void {
    this.list.collection = DropGroupUtils.getShowItems2(Data.getSystemParam('SUB_WECHAT_AWARD'));
    this.#showNotices();
    this.#showMark();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.noticesKnown) this.#showNotices();
    else this.#showMark();
  }

  #showNotices(): void {
    this.itemList.collection = WxSub.in?.getSubDatas() ?? [];
  }
  #showMark(): void {
    this.markImg.visible = Player.in?.wxSubAward === 1;
  }

  /**
   * Asks the player for consent to receive a notice, and sends the answer to the server. The server then confirms the
   * answer.
   */
  #ask({ id, templateId }: WxSubInfo): void {
    host()?.requestSubscribeMessage?.({
      tmplIds: [templateId],
      success(result) {
        console.log(JSON.stringify(result));
        if (result.errCode) return;
        if (result[templateId] === 'accept') WxSub.in?.wxSubscribe(id);
        else WxSub.in?.wxUnsubscribe(id);
      },
      fail: reason => console.log(`订阅失败：${JSON.stringify(reason)}`),
    });
  }
}

export interface WeixinSubItem extends PartsOf<typeof WeixinSubItemSkin> {}

export class WeixinSubItem extends ItemView<WxSubInfo | undefined> {
  static override skin = 'WeixinSubItemSkin';
  override commands = [Events.noticeChanged];

  override update(): void {
    if (!this.data) return;
    this.nameTxt.text = this.data.name;
    this.descTxt.text = this.data.desc;
    this.checkBox.selected = this.data.isOn;
  }

  override command(...[, { id, isOn }]: Heard<this>): void {
    if (this.data?.id === id) this.checkBox.selected = isOn;
  }
}

classes.register('WeixinSubView', WeixinSubView);
classes.register('WeixinSubItem', WeixinSubItem);
