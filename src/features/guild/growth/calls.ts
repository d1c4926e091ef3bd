import { calls } from '#platform/core/remote/calls';

/**
 * Calls for the guild's skills, the player's activity, offerings and donations. The tasks of the guild's city are rows
 * of TaskDataNew, with the IDs `PARTY_KILL_TASK_ID` and `PARTY_PICK_TASK_ID`. Send them to members with
 * `onTaskConditionChanged`, after the login and each day. Needs the game feature 72020.
 */
export const partyGrowthCalls = calls('Player', {
  structs: {
    PartyTaskTimes: { taskId: 'int', times: 'int' },
    /** An offering in the log. `type` is the money that was offered: 1 ingots, 2 bound ingots, 3 gold. */
    PartySacrificeLog: { time: 'uint', rid: 'int48', name: 'string', type: 'int' },
  },
  hall: {
    /**
     * Pays for finishing a task of the guild's city, at the price `oneclick` in TaskDataNew. Send
     * `onTaskConditionChanged`. When the player reports the task, the reward is that of the guild's level in PartyData.
     */
    finishPartyTask: 'taskId: int',
    /** Claims the next reward for `partyDayActivity`. */
    getPartyDayActivityAward: '',
    /** Claims the next box for offerings. `partyDaySacrificeGrade` counts the claimed boxes. */
    getPartyDaySacrificeAward: '',
    getPartySacrificeLog: '',
    /**
     * Pays for repeating a finished task of the guild's city, at the price `reset` in TaskDataNew. Raise
     * `partyKillResetNum` or `partyPickResetNum`, and send `onTaskConditionChanged`. `partyFightRestNum` and
     * `partyCollectRestNum` of the VIP level are the maximum.
     */
    resetPartyTask: 'taskId: int',
    /**
     * Makes an offering. `kind` is the type of the money, as in PartySacrificeLog. The gains are in `PARTY_DONATE`. The
     * server also sends `onPartySacrifice` and `onPartyExpLevel` to all members. A player can make one offering per
     * day.
     */
    sacrificeGod: 'kind: int',
    /** Raises `partyActivityLevel`, which costs the `needActiveNum` of the current level. */
    updatePartyActivityLevel: '',
    /**
     * Raises the level of the skill `partySkillId`. The server then sets this property to the next skill. After the
     * last skill, the first one follows. The highest level is the guild's `maxSkillLv`. In the sample, players who
     * leave the guild keep the levels of skills and activity, but not their attributes.
     */
    updatePartySkill: '',
  },
  answers: {
    getPartySacrificeLog: 'onPartySacrificeLog',
  },
  client: {
    /** A member's contribution has changed. Both values are the new totals. */
    onAddPartyDonate: 'rid: int48, donate: int, donateToday: int',
    /**
     * The player has made progress in a task of PartyTaskData. `times` is the number of today's completions. The server
     * also adds the task's `activeNum` to `partyActivity` and `partyDayActivity`. The client doesn't use `activity`.
     */
    onCompletePartyTask: 'taskId: int, times: int, activity: int',
    onGetPartyDayActivityAward: 'ret: int',
    onGetPartyDaySacrificeAward: 'ret: int',
    /**
     * All values are the new totals: `donate` of the member, `sacrifice` and `sacrificeTimes` of the guild. The latter
     * two start at 0 each day.
     */
    onPartySacrifice: 'rid: int48, donate: int48, donateToday: int48, sacrifice: int, sacrificeTimes: int',
    onPartySacrificeLog: 'logs: PartySacrificeLog[]',
    onSacrificeGod: 'kind: int, ret: int',
    /** `times` is the number of today's completions. */
    onSyncPartyDayActivityTasks: 'tasks: PartyTaskTimes[]',
    onUpdatePartyActivityLevel: 'ret: int',
    /** `level` is the new level. */
    onUpdatePartySkill: 'skillId: int, level: int, ret: int',
  },
});
