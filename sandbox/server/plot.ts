import { answer, greet, keep } from './core/area';
import { rowOf } from './tables';
import { reward } from './wallet';

const plots = keep('plots', () => ({ done: [] as number[] }));

/** Plots wait for what all others have sent. */
greet(player => player.client.onSyncPolt(plots(player).done), 2);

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
  /** A plot that was cut short begins anew, so steps are not kept. */
  finishStep() {},
});
