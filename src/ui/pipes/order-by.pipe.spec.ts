import { OrderByPipe } from './order-by.pipe';

describe('a sorted list', () => {
  const order = (names: (string | number)[], ascending?: boolean) =>
    new OrderByPipe().transform(
      names.map((name) => ({ name })),
      'name',
      ascending,
    );

  it.each([
    [['10', 9, '9.5'], true, [9, '9.5', '10']],
    [['pound', 'Euro', 'dinar'], true, ['dinar', 'Euro', 'pound']],
    [['a', 'B', 'A', 'b'], false, ['B', 'b', 'a', 'A']],
  ])('%o, ascending: %o', (names, ascending, sorted) => {
    expect(order(names, ascending)?.map(({ name }) => name)).toEqual(sorted);
  });
});
