/*
 * Lets a player in a boss room use firecrackers and buy the buff, and shows the price of both.
 * Both taps and all drawing start from one lookup of the current room, so outside a boss room, or
 * while the room has no record, they do nothing. `update` fills in the items and currency from the
 * configuration, while `linkBossInspired` redraws only the part that changes with each purchase.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { SceneManager } from '#scene/SceneManager';
import { View } from '#ui/View';
import { show } from '#ui/widgets/show';
import { DynamicActivityCon } from '../../dynamic/DynamicActivityCon';
import { LinkBossRoom } from './LinkBossRoom';
import type { MonsterRoomViewSkin } from './skins';

export interface MonsterNianRoomView extends PartsOf<typeof MonsterRoomViewSkin> {}

/** Panel in the fight against the boss. Has buttons for using firecrackers and for buying the buff "inspiration". */
export class MonsterNianRoomView extends View {
  static override skin = 'MonsterRoomViewSkin';
  override commands = [Events.linkBossInspired];

  get #room(): LinkBossRoom | undefined {
    const room = SceneManager.in.room;
    return room instanceof LinkBossRoom && room.record ? room : undefined;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.setOffBtn, 'tap', () => {
      if (this.#room) DynamicActivityCon.in?.reqLinkBossBullet(this.#room.actId);
    });
    this.addL(this.inspireBtn, 'tap', () => {
      if (this.#room) DynamicActivityCon.in?.reqLinkBossBuff(this.#room.actId);
    });
  }

  override update(): void {
    const config = this.#room?.record?.config;
    if (!config) return;
    this.setOffCostView.itemId_1 = config.itemId;
    this.setOffCostView.costNum_1 = config.itemNum;
    this.inspireCostView.costForm_1 = '{$1}';
    this.inspireCostView.currencyId_1 = config.moneyType;
    this.#showBuff();
  }

  override command(): void {
    this.#showBuff();
  }

  /**
   * `inspireTime` counts the purchases and is also the index of the next price. With `moneyNum` of
   * [10, 20], 0 shows 10, 1 shows 20, and 2 hides the price and shows `inspireTxt` instead.
   */
  #showBuff(): void {
    const { inspireTime = 0, record } = this.#room ?? {};
    if (!record) return;
    const { buffId, config } = record;
    const hasMore = inspireTime < config.moneyNum.length;
    show(this.inspireCostView, hasMore);
    show(this.inspireTxt, !hasMore);
    if (hasMore) this.inspireCostView.costNum_1 = config.moneyNum[inspireTime];
    this.descTxt.markup = inspireTime
      ? Data.getBuffDesc(buffId, 1, inspireTime)
      : Msg.getPHE('time_limit_monster_nian_buff');
  }
}

classes.register('MonsterNianRoomView', MonsterNianRoomView);
