import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { SceneManager } from '#scene/SceneManager';
import { TabBarItem1 } from '#ui/widgets/tabs/TabBarItem1';
import type { TabRecord } from '#ui/widgets/tabs/TabBarItemBase';

export interface ChatTab extends TabRecord {
  readonly channel: number;
  readonly showSystem?: boolean;
}

// Numbers of channels. The tab of the channel `HIDDEN` is never shown.
export const SYSTEM = 6;
const ACTIVITY = 9;
const HIDDEN = 4;
/** Scene types of the cities with an activity channel. */
const CITIES: readonly number[] = [SceneType.CROSS_BOSS_CITY, SceneType.THREE_CAMPS, SceneType.PASSION_CHAT];

export class ChatTabRender extends TabBarItem1 {
  override commands = [
    Events.sceneLoading,
    Events.sceneLeft,
    Events.orderTeamChanged,
    Events.orderTeamGone,
    Events.orderTeamMade,
  ];

  override update(): void {
    super.update();
    const { channel, showSystem } = (this.data ?? {}) as Partial<ChatTab>;
    if (channel === ACTIVITY) this.#show(this.visible && CITIES.includes(SceneManager.in.sceneType));
    else if (channel === HIDDEN || (channel === SYSTEM && !showSystem)) this.#show(false);
  }

  override command(...[code]: Heard<this>): void {
    if ((this.data as ChatTab | undefined)?.channel !== ACTIVITY) return;
    // All other events are about the player's team for wanted orders, which has its own channel.
    if (code === Events.sceneLoading || code === Events.sceneLeft) this.update();
    else this.#show(false);
  }

  #show(isShown: boolean): void {
    this.visible = this.inLayout = isShown;
  }
}

classes.register('ChatTabRender', ChatTabRender);
