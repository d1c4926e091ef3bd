/*
 * Types the event data: a taken award names its stage, a sweep carries nothing.
 */
import type * as Events from '#framework/events';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.abyssAwardTaken]: { id: number };
    [Events.abyssSwept]: undefined;
  }
}
