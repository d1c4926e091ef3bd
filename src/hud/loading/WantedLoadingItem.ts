import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, isA, type Of } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { RoomAgent } from '#scene/agents/RoomAgent';
import { SceneManager } from '#scene/SceneManager';
import { ItemView } from '#ui/ItemView';
import type { WantedLoadingItemSkin } from './skins';

/** Value of `leaderFlag` for the leader of the team. */
const LEADER = 2;

export interface WantedLoadingItem extends PartsOf<typeof WantedLoadingItemSkin> {}

/**
 * Member of a team on the loading screen. In cross-server rooms, the agent's name starts with the server,
 * such as "S1.云瑶".
 */
export class WantedLoadingItem extends ItemView<RoomAgent> {
  static override skin = 'WantedLoadingItemSkin';
  override commands = [Events.teamLoading, Events.avatarEntered];

  override update(): void {
    const agent = this.data;
    if (!agent?.scene) return;
    const dot = agent.name.indexOf('.');
    this.servertxt.text = agent.name.slice(0, Math.max(0, dot));
    this.nametxt.text = agent.name.slice(dot + 1);
    if (this.playerIcon) this.playerIcon.data = agent.icon;
    this.updateImage(this.roleImg, this.#picture());
    this.leaderIcon.visible = this.#record?.leaderFlag === LEADER;
    this.#showProgress();
  }

  get #record() {
    const room = SceneManager.in.room;
    return isA(room, 'RRoom') ? room.getLoadProgress(this.data.rid) : undefined;
  }

  /** Returns the URL of the member's picture. It depends on the member's fashion and avatar. */
  #picture(): string {
    const avatar = this.data.scene?.heros.get(this.data.avatareid) as Of<'Avatar'> | undefined;
    if (!avatar) return '';
    const dress = avatar.fashionId && Data.getItem('ExteriorData', avatar.fashionId);
    return dress
      ? ConstD.getWantedLoadIcon(dress.res, avatar.avatarId)
      : ConstD.getWantedLoadIcon(avatar.avatarCfg?.res, 0);
  }

  #showProgress(): void {
    this.progressTxt.markup = Msg.getPHE('common_percent_symbol_0', this.#record?.progress ?? 0);
  }

  override command(...[code, data]: Heard<this>): void {
    if (!this.data) return;
    if (code === Events.teamLoading) {
      // No event reports that another player's avatar has been added to the room. The picture is therefore
      // checked here.
      if (this.roleImg.source) this.#showProgress();
      else this.update();
    } else if (data.eid === this.data.avatareid) this.update();
  }
}

classes.register('WantedLoadingItem', WantedLoadingItem);
