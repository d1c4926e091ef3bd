import { recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  HonorHeroBtnView: { skin: 'HonorHeroBtnViewSkin', parts: { nameTxt: text('title') } },
});
