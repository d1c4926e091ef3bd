import { use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Openings } from '../index';

const escorts = () => use('BodyguardCon')!;
const nowSeconds = () => Math.floor(DateUtils.serverNow / 1000);

/** Returns the first of the carts that players are escorting. If the server hasn't sent the carts yet, adds one. */
function firstCar() {
  const data = escorts().viewGetData();
  if (!data._carList.length)
    data.setCars([{ rid: 7, name: '沈青', svrId: 1, type: 3, robTimes: 1, startTime: nowSeconds() - 60 }]);
  return data._carList[0];
}

/** Adds one record of a robbery for each possible result, unless there are records. Returns the first record. */
function records() {
  const { recordList } = escorts().viewGetData();
  const { rid: own, name: ownName } = use('Player')!;
  const { rid, name, svrId } = firstCar();
  const by = (isOwn: boolean, type: number, result: boolean, isRevenged = false) => ({
    ...{ rid: isOwn ? own : rid, name: isOwn ? ownName : name, oname: isOwn ? name : ownName },
    ...{ svrId, type, result, isRevenged, robTime: nowSeconds() - 600 * type },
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
