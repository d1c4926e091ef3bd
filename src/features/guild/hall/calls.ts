import { calls } from '#platform/core/remote/calls';
import { profileStructs } from '#player/calls';

const summary = profileStructs.spec.structs.PlayerInfo;

/** Who is in the guild, who wants to be, and what it is called. */
export const partyCalls = calls('Player', {
  structs: {
    PartyInfo: {
      partyId: 'int48',
      name: 'string',
      nameId: 'int?',
      level: 'int',
      exp: 'int48',
      createTime: 'uint',
      createRid: 'int48',
      createName: 'string',
      announcement: 'lstring',
      vipAutoAccept: 'bool',
      abilityApplyNeed: 'int48',
      icon: 'int?',
      chIconNum: 'int?',
      sacrifice: 'int',
      sacrificeTimes: 'int',
    },
    PlayerPartyInfo: { ...summary, partyJob: 'int', donate: 'int48', donateToday: 'int48' },
    /** An invitation that the player got, or without an inviter an application of his own. */
    InvitePartyInfo: { partyId: 'int48', partyName: 'string', inviter: 'string?' },
    /** A guild in the list of all. */
    PartyRankInfo: {
      partyId: 'int48',
      name: 'string',
      nameId: 'int?',
      level: 'int',
      leaderName: 'string',
      announcement: 'lstring',
      abilityApplyNeed: 'int48',
      ability: 'int48',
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
    PartySkill: { skillId: 'int', level: 'int' },
  },
  hall: {
    /** An application, its acceptance or an invitation: it depends on who asks, and for whom. */
    addParty: 'partyName: string, playerName: string',
    changePartyAbilityNeed: 'ability: int48',
    changePartyAnnouncement: 'announcement: lstring',
    changePartyJob: 'rid: int48, partyJob: int',
    changePartyName: 'name: string',
    changeVipAuto: 'isOn: bool',
    createParty: 'name: string, announcement: lstring, kind: int, isSecondLevel: bool',
    /** Leaving, or with another's name expelling. */
    delParty: 'playerName: string',
    disbandParty: '',
    getPartyReward: '',
    partyRecruitAd: '',
    refuseApplyToParty: 'playerName: string',
    refuseInviteToParty: 'partyName: string',
    reqEnterPartyCity: '',
    searchPartyList: 'page: int, count: int',
    searchPartyName: 'name: string',
    sendCraps: '',
  },
  client: {
    onAddParty: 'playerInfo: PlayerPartyInfo',
    onAddPartyOK: 'partyName: string',
    onApplyToParty: 'playerInfo: PlayerPartyInfo',
    onApplyToPartyDel: 'dstrid: int48',
    onChangePartyAbilityNeed: 'ability: int48',
    onChangePartyAnnouncement: 'announcement: lstring',
    onChangePartyJob: 'rid: int48, partyJob: int, applyList: PlayerInfo[]',
    onChangePartyName: 'name: string, ret: int',
    onChangeVipAuto: 'isOn: bool',
    onCreateParty: 'name: string, partyId: int48, ret: int',
    onDelParty: 'rid: int48, name: string, operatorRid: int48, operatorName: string',
    onDisbandParty: '',
    onGetPartyReward: 'itemId: int, ret: int',
    onInviteToParty: 'partyId: int48, partyName: string, inviter: string',
    onInviteToPartyDel: 'partyId: int48',
    onLoadParty: 'party: PartyInfo, members: PlayerPartyInfo[], applicants: PlayerInfo[]',
    onLoadPartyReqList:
      'invitations: InvitePartyInfo[], applications: InvitePartyInfo[], skills: PartySkill[]',
    onPartyExpLevel: 'exp: int48, level: int',
    onPartyNameChanged: 'name: string',
    onPartyRecruitAd: 'ret: int',
    onReqApplyToParty: 'partyId: int48, partyName: string',
    onReqApplyToPartyDel: 'partyId: int48',
    onSearchPartyList: 'page: int, total: int, parties: PartyRankInfo[]',
    onSearchPartyName: 'name: string, parties: PartyRankInfo[]',
  },
});

declare module '#platform/core/remote/calls' {
  interface CallLists {
    party: typeof partyCalls;
  }
}
