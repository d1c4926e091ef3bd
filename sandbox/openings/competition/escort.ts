import { use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Openings } from '../index';

const escorts = () => use('BodyguardCon')!;
const firstCar = () => escorts().viewGetData()._carList[0];

/** Robberies with all outcomes. */
function records() {
  const { recordList } = escorts().viewGetData();
  const { rid: own, name: ownName } = use('Player')!;
  const { rid, name, svrId } = firstCar();
  const by = (isOwn: boolean, type: number, result: boolean, isRevenged = false) => ({
    ...{ rid: isOwn ? own : rid, name: isOwn ? ownName : name, oname: isOwn ? name : ownName },
    ...{ svrId, type, result, isRevenged, robTime: Math.floor(DateUtils.serverNow / 1000) - 600 * type },
  });
  const samples = [by(false, 1, true), by(false, 2, false), by(true, 3, true), by(false, 4, true, true)];
  if (!recordList.length) escorts().onDartCarAddRecord(samples as never);
  return recordList[0];
}

export const openings: Openings = {
  BodyguardShowView() {
    for (const [index, car] of escorts().viewGetData()._carList.entries()) car.x = 110 * (index % 5);
  },
  BodyguardProtectRewardView: records,
  BodyguardRecordView: records,
  BodyguardRevengeView: records,
  BodyguardRobCarView: firstCar,
};
