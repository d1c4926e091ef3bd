import { Claim } from '#data/Claims';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.shareTaskCounted]: { id: number };
    [Events.shareTaskStateChanged]: { id: number };
  }
}

/** A task for sharing the game. Raises events for changes, but only after the server has sent all tasks. */
export class ShareInfo {
  num = 0;
  state: number = Claim.OPEN;

  constructor(
    readonly cfg: Loaded<'WeChatShareData'>,
    private readonly isKnown: () => boolean,
  ) {}

  set_num(value: number): void {
    if (!Number.isFinite(value) || value === this.num) return;
    this.num = value;
    if (this.isKnown()) App.dispatch(Events.shareTaskCounted, { id: this.cfg.id });
  }

  set_state(value: number): void {
    if (!Number.isFinite(value) || value === this.state) return;
    this.state = value;
    if (this.isKnown()) App.dispatch(Events.shareTaskStateChanged, { id: this.cfg.id });
  }
}
