import { calls } from '#platform/core/remote/calls';

/** Calls for the guild's skills, the player's activity, offerings and donations. */
export const partyGrowthCalls = calls('Player', {
  structs: {
    PartyTaskTimes: { taskId: 'int', times: 'int' },
    /** An offering in the log. `type` is the money that was offered: 1 ingots, 2 bound ingots, 3 gold. */
    PartySacrificeLog: { time: 'uint', rid: 'int48', name: 'string', type: 'int' },
  },
  hall: {
    /** Pays for finishing a daily task of the guild. */
    finishPartyTask: 'taskId: int',
    /** Claims the next reward for `partyDayActivity`. */
    getPartyDayActivityAward: '',
    /** Claims the next box for offerings. `partyDaySacrificeGrade` counts the claimed boxes. */
    getPartyDaySacrificeAward: '',
    getPartySacrificeLog: '',
    /** Pays for repeating a finished task in the guild's city. */
    resetPartyTask: 'taskId: int',
    /** `kind` is the type of the money, as in PartySacrificeLog. */
    sacrificeGod: 'kind: int',
    /** Raises `partyActivityLevel`, which costs `partyActivity`. */
    updatePartyActivityLevel: '',
    /** Raises the level of the skill `partySkillId`. The server then sets this property to the next skill. */
    updatePartySkill: '',
  },
  answers: {
    getPartySacrificeLog: 'onPartySacrificeLog',
  },
  client: {
    /** A member's contribution has changed. Both values are the new totals. */
    onAddPartyDonate: 'rid: int48, donate: int, donateToday: int',
    onCompletePartyTask: 'taskId: int, times: int, activity: int',
    onGetPartyDayActivityAward: 'ret: int',
    onGetPartyDaySacrificeAward: 'ret: int',
    /** All values are the new totals: `donate` of the member, `sacrifice` and `sacrificeTimes` of the guild. */
    onPartySacrifice: 'rid: int48, donate: int48, donateToday: int48, sacrifice: int, sacrificeTimes: int',
    onPartySacrificeLog: 'logs: PartySacrificeLog[]',
    onSacrificeGod: 'kind: int, ret: int',
    /** `times` is the number of today's completions. */
    onSyncPartyDayActivityTasks: 'tasks: PartyTaskTimes[]',
    onUpdatePartyActivityLevel: 'ret: int',
    onUpdatePartySkill: 'skillId: int, level: int, ret: int',
  },
});
