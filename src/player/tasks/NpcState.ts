import { classes } from '#platform/core/classes';

/** States of a task, as the server sends them. */
export const State = {
  /** The player can accept the task. */
  READY: 1,
  /** All conditions are met, and the player can hand in the task. */
  MET: 2,
  /** The player has handed in the task. Only tasks of the guild stay in the list in this state. */
  REPORTED: 3,
  /** The player has accepted the task, but not all conditions are met. */
  ACCEPTED: 4,
  FAILED: 5,
} as const;

/** Functions that check the state of a task. */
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
