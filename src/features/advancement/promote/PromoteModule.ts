import type * as Events from '#framework/events';
import { App, type AppEvents } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { AttSource } from '#player/growth/AttSource';
import type { TempTrackMove } from '#player/growth/TempLevelTrack';
import type { PromoteSysInfo } from './PromoteSysInfo';

/** Event data with the IDs of the promotion systems that have changed. */
export interface PromoteEvent {
  readonly idArr: readonly number[];
}

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.promotionsLoaded]: undefined;
    [Events.promotionRaised]: PromoteEvent & TempTrackMove;
    [Events.promotionSkillRaised]: PromoteEvent & { readonly skillId: number };
    [Events.pelletsEaten]: PromoteEvent;
    [Events.promotionAwoken]: PromoteEvent;
    [Events.promotionImageChanged]: PromoteEvent;
    [Events.promotionEquipWorn]: undefined;
    [Events.promotionRewardChanged]: PromoteEvent & { readonly index: number };
  }
}

/** Promotion system that a module belongs to. Undefined for previews, which raise no events. */
export type Parent = PromoteSysInfo | undefined;

type Code =
  | typeof Events.promotionRaised
  | typeof Events.promotionSkillRaised
  | typeof Events.pelletsEaten
  | typeof Events.promotionAwoken
  | typeof Events.promotionImageChanged
  | typeof Events.promotionRewardChanged;

/**
 * Raises an event for a promotion system. Does nothing for previews, or while the initial data is being
 * loaded.
 */
export function raise<C extends Code>(parent: Parent, code: C, more: Omit<AppEvents[C], 'idArr'>): void {
  if (parent && use('PromoteCon')?.isInitFinished) {
    App.dispatch<string>(code, { idArr: [parent.id], ...more });
  }
}

/** Applies the current attributes of the promotion system to all heroes. */
export function updateHeroes(parent: Parent): void {
  if (parent) use('PromoteCon')?.updateSysPropById(parent.id);
}

/** Base class for the modules of a promotion system. Each module gives attributes. */
export abstract class PromoteModule extends AttSource {
  constructor(readonly parent: Parent) {
    super();
  }

  protected override onAtts(): void {
    updateHeroes(this.parent);
  }
}
