/*
 * Declares two application events that carry no data.
 */
import type * as Events from '#framework/events';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.materialSwept]: undefined;
    [Events.materialsChanged]: undefined;
  }
}
