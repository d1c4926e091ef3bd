import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { PlayerCom } from '../PlayerCom';
import { NpcState } from './NpcState';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.npcTasksChanged]: { npcId: number; state: number };
    [Events.npcAppeared]: { npcId: number };
  }
}

/** Bit of an NPC's state: the player can accept a task from the NPC. */
const GIVES = 1;
/** Bit of an NPC's state: the player can hand in a task to the NPC. */
const TAKES = 2;
/** Bit of an NPC's state: the player hasn't finished a task for the NPC yet. */
const WAITS = 4;

/** Raises an event with the state of an NPC when one of the NPC's tasks may have changed. */
export class NpcStateModel extends PlayerCom {
  override readonly commands = [
    Events.taskChanged,
    Events.taskReported,
    Events.taskMet,
    Events.taskFailed,
    Events.npcAppeared,
  ];

  override command(...[code, event]: Heard<this>): void {
    if (code === Events.npcAppeared) this.#showNpc(event.npcId);
    else this.#showTask(code === Events.taskChanged ? event.data.taskId : event.data);
  }

  #showTask(taskId: number): void {
    const { acceptNpcId, reportNpcId } = Data.getItem('TaskDataNew', taskId) ?? {};
    for (const npcId of new Set([acceptNpcId, reportNpcId])) if (npcId) this.#showNpc(npcId);
  }

  #showNpc(npcId: number): void {
    let state = 0;
    for (const { id, acceptNpcId, reportNpcId } of Data.getOppItem('TaskDataNew', npcId) ?? []) {
      const task = use('TaskCon')?.getTaskInfo(id);
      if (!task) continue;
      if (acceptNpcId === npcId && NpcState.canReceive(task.state)) state |= GIVES;
      if (reportNpcId !== npcId) continue;
      if (NpcState.canSubmit(task.state)) state |= TAKES;
      else if (NpcState.accepted(task.state)) state |= WAITS;
    }
    App.dispatch(Events.npcTasksChanged, { npcId, state });
  }
}

classes.register('com.NpcStateModel', NpcStateModel);
