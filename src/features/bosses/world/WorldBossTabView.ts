/*
 * Draws the tab of one boss: portrait, name and a badge for its state. The portrait and name are
 * set when the cell gets its data, while events redraw the badge alone.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { WildBossTabViewSkin } from './skins';
import type { WorldBossInfo } from './WorldBossInfo';

export interface WorldBossTabView extends PartsOf<typeof WildBossTabViewSkin> {}

/** Cell of a world boss, with its state. */
export class WorldBossTabView extends ItemView<WorldBossInfo> {
  static override skin = 'WildBossTabViewSkin';
  override commands = [Events.worldBossesKnown, Events.worldBossChanged];

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.updateImage(this.headImg, ConstD.getBossIconUrl(data.headPicId));
    this.nameTxt.text = data.bossName;
    this.#showState();
  }

  override command(...[code, bossId]: Heard<this>): void {
    // The first event concerns the whole list, so each cell reacts to it. The other one carries a
    // boss ID, and cells of other bosses ignore it.
    if (code === Events.worldBossesKnown || bossId === this.data?.id) this.#showState();
  }

  #showState(): void {
    // Picture numbers start at 1, states at 0: state 0 uses `wildBoss_tab_up_1` and
    // `wildBoss_tab_down_1`.
    const mark = (this.data?.getBossState() ?? 0) + 1;
    this.upImg.source = `wildBoss_tab_up_${mark}`;
    this.downImg.source = `wildBoss_tab_down_${mark}`;
  }
}

classes.register('WorldBossTabView', WorldBossTabView);
