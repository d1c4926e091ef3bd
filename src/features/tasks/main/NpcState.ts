import { classes } from '#platform/core/classes';

/** Task states of the protocol. */
export const State = {
  /** Can be accepted. */
  READY: 1,
  /** All conditions are met, so the task can be handed in. */
  MET: 2,
  /** Handed in. Only guild tasks stay in the list after that. */
  REPORTED: 3,
  /** Accepted and not yet finished. */
  ACCEPTED: 4,
  FAILED: 5,
} as const;

/** Tests for task states. */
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
