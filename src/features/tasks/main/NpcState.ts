import { classes } from '#platform/core/classes';

/** How a task stands, as the server counts. */
export const State = {
  /** Can be accepted. */
  READY: 1,
  /** All conditions are met. */
  MET: 2,
  /** Handed in. Only guild tasks stay in the list with it. */
  REPORTED: 3,
  /** Accepted, and under way. */
  ACCEPTED: 4,
  FAILED: 5,
} as const;

/** Questions to the state of a task. */
export class NpcState {
  static canReceive(state: number): boolean {
    return state === State.READY;
  }

  static canSubmit(state: number): boolean {
    return state === State.MET;
  }

  static reported(state: number): boolean {
    return state === State.REPORTED;
  }

  static accepted(state: number): boolean {
    return state === State.ACCEPTED;
  }

  static received(state: number): boolean {
    return state === State.MET || state === State.ACCEPTED;
  }
}

classes.register('com.NpcState', NpcState);
