import type * as Events from '#framework/events';
import { App, type AppEvents } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { AttSource } from '#player/growth/AttSource';
import type { TempTrackMove } from '#player/growth/TempLevelTrack';
import type { PromoteSysInfo } from './PromoteSysInfo';

/** Says which systems have changed. */
export interface PromoteEvent {
  readonly idArr: readonly number[];
}

declare module '#platform/core/App' {
  interface AppEvents {
    /** The server has sent all systems. */
    c197: undefined;
    c198: PromoteEvent & TempTrackMove;
    c199: PromoteEvent & { readonly skillId: number };
    /** Pellets were eaten. */
    c200: PromoteEvent;
    /** A system has awoken further. */
    c201: PromoteEvent;
    /** Another level's image is shown. */
    c202: PromoteEvent;
    /** Equipment was put on or taken off. */
    c203: undefined;
    c204: PromoteEvent & { readonly index: number };
  }
}

/** Records that only show what would be have no system, and nobody hears of them. */
export type Parent = PromoteSysInfo | undefined;

type Code =
  | typeof Events.promotionRaised
  | typeof Events.promotionSkillRaised
  | typeof Events.pelletsEaten
  | typeof Events.promotionAwoken
  | typeof Events.promotionImageChanged
  | typeof Events.promotionRewardChanged;

/** Tells of a change once the server has sent everything. */
export function tell<C extends Code>(parent: Parent, code: C, more: Omit<AppEvents[C], 'idArr'>): void {
  if (parent && use('PromoteCon')?.isInitFinished) {
    App.dispatch<string>(code, { idArr: [parent.id], ...more });
  }
}

/** Gives the heroes what the system gives now. */
export function updateHeroes(parent: Parent): void {
  if (parent) use('PromoteCon')?.updateSysPropById(parent.id);
}

/** Whether a setter has anything to do. */
export const isNew = (value: unknown, former: number): value is number =>
  typeof value === 'number' && !Number.isNaN(value) && value !== former;

/** A part of a system that gives attributes. */
export abstract class PromoteModule extends AttSource {
  constructor(readonly parent: Parent) {
    super();
  }

  protected override onAtts(): void {
    updateHeroes(this.parent);
  }
}
