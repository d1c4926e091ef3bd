import { calls } from '#platform/core/remote/calls';
import { profileStructs } from '#player/calls';

const summary = profileStructs.spec.structs.PlayerInfo;

/**
 * Calls for the members of a guild, for applications, and for the guild's name. The client itself adds lines about new
 * members, posts, levels and announcements to the guild's chat, so the server doesn't send them. Send each change of
 * the guild to all its members, with the same call that answers the request. Only the leader and the deputies can
 * invite players, decide on applications, ask for new members, and change the guild's name, announcement and
 * conditions.
 */
export const partyCalls = calls('Player', {
  structs: {
    PartyInfo: {
      partyId: 'int48',
      name: 'string',
      nameId: 'int?',
      level: 'int',
      /** Experience in the current level. */
      exp: 'int48',
      createTime: 'uint',
      /** Role ID of the leader. */
      createRid: 'int48',
      /** Name of the leader. */
      createName: 'string',
      announcement: 'lstring',
      /** If true, the clients of the leader and the deputies accept all applicants with enough power by themselves. */
      vipAutoAccept: 'bool',
      /** Power that applicants need. */
      abilityApplyNeed: 'int48',
      icon: 'int?',
      chIconNum: 'int?',
      /** Today's progress of the guild's offerings. */
      sacrifice: 'int',
      /** Number of today's offerings by all members. */
      sacrificeTimes: 'int',
    },
    /**
     * A member. `partyJob` is 0 for the leader, 1 for a deputy, 2 for an elite, 3 for other members. `donate` is the
     * member's total contribution.
     */
    PlayerPartyInfo: { ...summary, partyJob: 'int', donate: 'int48', donateToday: 'int48' },
    /**
     * An invitation that the player has received. If `inviter` is missing, this is an application that the player has
     * sent.
     */
    InvitePartyInfo: { partyId: 'int48', partyName: 'string', inviter: 'string?' },
    /** A guild in the list of all guilds. */
    PartyRankInfo: {
      partyId: 'int48',
      name: 'string',
      nameId: 'int?',
      level: 'int',
      leaderName: 'string',
      announcement: 'lstring',
      abilityApplyNeed: 'int48',
      /** Total power of the members. */
      ability: 'int48',
      /** Place in the list, from 1. The client sorts the guilds by it. */
      rank: 'int',
      membersNum: 'int',
      vipAutoAccept: 'bool?',
      ownerVipInfo: 'PartyOwnerVip?',
    },
    PartyOwnerVip: {
      platformVipType: 'int?',
      platformVipLevel: 'int?',
      platformVipIsYear: 'int?',
      vipLevel: 'int?',
    },
    /** Level of a row in PartySkillData. All skills start at level 1. */
    PartySkill: { skillId: 'int', level: 'int' },
  },
  hall: {
    /**
     * Applies to a guild, invites a player, or accepts an application or invitation. The server chooses the action by
     * the two names and the sender. An application is answered with `onReqApplyToParty`, an accepted member with
     * `onAddParty` to the other members.
     */
    addParty: 'partyName: string, playerName: string',
    changePartyAbilityNeed: 'ability: int48',
    changePartyAnnouncement: 'announcement: lstring',
    /**
     * Only the leader can change posts. If the leader makes another member the leader, the former leader becomes a
     * deputy: send `onChangePartyJob` for both.
     */
    changePartyJob: 'rid: int48, partyJob: int',
    changePartyName: 'name: string',
    changeVipAuto: 'isOn: bool',
    /**
     * Founds a guild, with level 2 if `isSecondLevel` is true. Both prices are in `PARTY_COST`. After `onCreateParty`,
     * the server sets the player's `partyId` and `partyName`, and sends `onLoadParty`. `kind` is always 0.
     */
    createParty: 'name: string, announcement: lstring, kind: int, isSecondLevel: bool',
    /**
     * With the player's own name, the player leaves the guild. With another name, this member is expelled. Refuse it if
     * the leader wants to leave, because the guild would have no leader. The leader and the deputies can expel members
     * with a lower post.
     */
    delParty: 'playerName: string',
    /** Only the leader can disband the guild. The client never sends this call. */
    disbandParty: '',
    /** Claims the guild's gift, for which `partyReward` must be 1. The client never sends this call. */
    getPartyReward: '',
    /** Asks for new members in the world chat. */
    partyRecruitAd: '',
    refuseApplyToParty: 'playerName: string',
    /** The client never sends this call. */
    refuseInviteToParty: 'partyName: string',
    /** Opens a PartyCity. */
    reqEnterPartyCity: '',
    /** Asks for the guilds of a page, from 1, with `count` guilds on each page. */
    searchPartyList: 'page: int, count: int',
    /** Asks for the guilds whose name contains `name`. The client never sends this call. */
    searchPartyName: 'name: string',
    /** Throws a die. The server writes the result into the guild's chat. The client never sends this call. */
    sendCraps: '',
  },
  answers: {
    refuseApplyToParty: 'onApplyToPartyDel',
    refuseInviteToParty: 'onInviteToPartyDel',
    // Only applications are answered.
    addParty: '',
  },
  client: {
    /** Sent to the other members when a player has joined. */
    onAddParty: 'playerInfo: PlayerPartyInfo',
    /** The player has joined a guild. The server also sets `partyId` and `partyName`, and sends `onLoadParty`. */
    onAddPartyOK: 'partyName: string',
    /** A player has applied to the guild. */
    onApplyToParty: 'playerInfo: PlayerPartyInfo',
    /** An application was withdrawn, accepted or refused. */
    onApplyToPartyDel: 'dstrid: int48',
    onChangePartyAbilityNeed: 'ability: int48',
    onChangePartyAnnouncement: 'announcement: lstring',
    /** `applyList` contains all applicants. It replaces the client's list. */
    onChangePartyJob: 'rid: int48, partyJob: int, applyList: PlayerInfo[]',
    onChangePartyName: 'name: string, ret: int',
    onChangeVipAuto: 'isOn: bool',
    onCreateParty: 'name: string, partyId: int48, ret: int',
    /**
     * A member has left, or was expelled by `operatorRid`. The server also resets the member's `partyId` and
     * `partyName`.
     */
    onDelParty: 'rid: int48, name: string, operatorRid: int48, operatorName: string',
    /** Sent to all members. The server also resets their `partyId` and `partyName`. */
    onDisbandParty: '',
    /** `itemId` is the gift, which the server puts into the bag. */
    onGetPartyReward: 'itemId: int, ret: int',
    /** The player was invited into a guild. */
    onInviteToParty: 'partyId: int48, partyName: string, inviter: string',
    /** An invitation was accepted, refused or withdrawn. */
    onInviteToPartyDel: 'partyId: int48',
    /**
     * Sent after the login if the player is in a guild. `members` includes the player. Send `applicants` only to the
     * leader and the deputies.
     */
    onLoadParty: 'party: PartyInfo, members: PlayerPartyInfo[], applicants: PlayerInfo[]',
    /** Sent after the login. `skills` contains the levels of the player's guild skills. */
    onLoadPartyReqList:
      'invitations: InvitePartyInfo[], applications: InvitePartyInfo[], skills: PartySkill[]',
    /** New experience and level of the guild. */
    onPartyExpLevel: 'exp: int48, level: int',
    /** Sent to all members. */
    onPartyNameChanged: 'name: string',
    onPartyRecruitAd: 'ret: int',
    /** The player's application was sent. */
    onReqApplyToParty: 'partyId: int48, partyName: string',
    /** The player's application was refused, or has ended. */
    onReqApplyToPartyDel: 'partyId: int48',
    /** The client only uses `parties`. */
    onSearchPartyList: 'page: int, total: int, parties: PartyRankInfo[]',
    onSearchPartyName: 'name: string, parties: PartyRankInfo[]',
  },
});
