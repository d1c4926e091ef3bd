import { answer, keep, whenJoined } from './core/area';
import type { Entity } from './core/Entity';
import { rowOf } from './tables';
import { reward } from './wallet';

const plots = keep('plots', () => ({ done: [] as number[] }));

/** Stories depend on most other data, so they are sent late. */
whenJoined(player => player.client.onSyncPolt(plots(player).done), 2);

/** Allows a story to start again. */
export function forget(player: Entity<'Player'>, plotId: number): void {
  const kept = plots(player);
  kept.done = kept.done.filter(id => id !== plotId);
  player.client.onSyncPolt(kept.done);
}

answer('Player', {
  finishPlot(player, plotId) {
    const { done } = plots(player);
    const story = rowOf('StoryData', plotId);
    if (!story || done.includes(plotId)) return;
    done.push(plotId);
    if (story.dropGroupId) reward(player, story.dropGroupId);
    player.client.onFinishPlot(plotId);
  },
  clearDonePlotIds(player) {
    plots(player).done = [];
    player.client.onSyncPolt([]);
  },
  /** A story always starts from the beginning, so its steps aren't saved. */
  finishStep() {},
});
