import { expect, test } from 'vitest'
import { formChecker, type Rule } from './rules'

test.each<[Rule['checkType'], string | undefined, string[], string[]]>([
  ['notnull', undefined, ['0', ' '], ['']],
  ['string', '6,16', ['123456', '1234567890123456'], ['12345', '12345678901234567']],
  ['string', '1,2', ['👨', '满月'], ['', '小满月']],
  ['phoneno', undefined, ['13800000001', '19912345678'], ['12800000001', '1380000000', '138000000011', '']],
  ['zipcode', undefined, ['012345'], ['12345', '1234567', '12345a']],
])('the rule %s %s', (checkType, checkRule, good, bad) => {
  const check = (value: string) =>
    formChecker.check({ field: value }, [{ name: 'field', checkType, checkRule, errorMsg: '不对' }])
  expect(good.filter(check)).toEqual(good)
  expect(bad.filter(check)).toEqual([])
  expect(formChecker.error).toBe('不对')
})

test('the first broken rule speaks, and no rules are all kept', () => {
  const rules: Rule[] = [
    { name: 'account', checkType: 'notnull', errorMsg: '请输入用户名' },
    { name: 'password', checkType: 'string', checkRule: '6,16', errorMsg: '密码至少6位' },
  ]
  expect(formChecker.check({ password: '1' }, rules)).toBe(false)
  expect(formChecker.error).toBe('请输入用户名')
  expect(formChecker.check({}, [])).toBe(true)
  expect(formChecker.error).toBe('')
})
