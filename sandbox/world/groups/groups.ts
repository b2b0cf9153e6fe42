/** Goods that people can buy together, and how many it takes; 0 lets them choose among several sizes. */
export const groupSizes: Record<number, number> = {
  1: 3,
  401: 2,
  405: 5,
  501: 3,
  503: 0,
  603: 2,
  701: 3,
  801: 0,
  902: 2,
  1001: 3,
  1101: 5,
}
