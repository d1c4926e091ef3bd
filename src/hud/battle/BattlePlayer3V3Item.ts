/*
 * Draws one player of a team fight from a `RoomAgent`: side, name, portrait, element of the
 * soldier and total health. Events about health and deaths lead to a complete redraw if they
 * concern this player. The values are read from the agent each time, so the item keeps no state of
 * its own.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { RoomAgent } from '#scene/agents/RoomAgent';
import { ItemView } from '#ui/ItemView';
import { elementOf } from './BattleHp1V1View';
import { sideState } from './sides';
import type { BattlePlayer3V3ItemSkin } from './skins';

export interface BattlePlayer3V3Item extends PartsOf<typeof BattlePlayer3V3ItemSkin> {}

/**
 * Portrait, name and health bar of a player. The bar shows the total health of the player's avatar, soldier
 * and goddess.
 */
export class BattlePlayer3V3Item extends ItemView<RoomAgent> {
  static override skin = 'BattlePlayer3V3ItemSkin';
  override commands = [Events.fightHealthChanged, Events.heroDied];

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  override command(...[, data]: Heard<this>): void {
    // Here `data` is the player's agent and not a unit, so its own `rid` is compared.
    if (data && data.rid === this.data?.rid) this.update();
  }

  override update(): void {
    const agent = this.data;
    if (!agent) return;
    const { scene } = agent;
    this.currentState = sideState(scene, agent.side);
    this.playerNameTxt.text = agent.name;
    const picture = Data.getItem('LeaderHeadPic', agent.icon)?.headPic;
    // Without a row in `LeaderHeadPic`, no address is built and `updateImage` gets the empty
    // value.
    this.updateImage(this.headIcon, picture && ConstD.getLordHeadIconUrl(picture));
    const element = elementOf(agent);
    // Element 0 hides the whole group, so the picture of an earlier element can stay in `propImg`
    // unseen.
    this.propGrp.visible = element > 0;
    if (element) this.updateImage(this.propImg, ConstD.getElementUrl(element));
    const hp = agent.getProps('hp');
    this.hpBar.maximum = agent.getProps('maxHp');
    this.hpBar.value = hp;
    // Health of 0 isn't enough to turn the portrait grey. The scene must also report that all of
    // the player's units are dead, and without a scene the portrait keeps its colours.
    const isBeaten = hp <= 0 && scene?.isAllHeroDead(agent.rid);
    this.headIcon.filters = isBeaten ? FiltersUtils.GRAY_FILTER : null;
  }
}

classes.register('BattlePlayer3V3Item', BattlePlayer3V3Item);
