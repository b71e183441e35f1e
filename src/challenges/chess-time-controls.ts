export const CHESS_TIME_CONTROLS = [
  { key: 'bullet_1_0', name: 'Bullet', nameAr: 'بوليت', time: '1+0' },
  { key: 'blitz_3_2', name: 'Blitz', nameAr: 'بليتز', time: '3+2' },
  { key: 'blitz_5_0', name: 'Blitz', nameAr: 'بليتز', time: '5+0' },
  { key: 'rapid_10_0', name: 'Rapid', nameAr: 'رابيد', time: '10+0' },
  { key: 'rapid_15_10', name: 'Rapid', nameAr: 'رابيد', time: '15+10' },
  { key: 'classical_30_0', name: 'Classical', nameAr: 'كلاسيك', time: '30+0' },
]
