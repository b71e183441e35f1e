// A small harbour after sunset. rounds: 9
const float QUAY = -0.2;
const float WATER = -0.27;

vec3 sky(vec2 p) {
  vec3 light = mix(vec3(1.25, 0.5, 0.22), vec3(0.5, 0.2, 0.42), smoothstep(-0.1, 0.4, p.y));
  light = mix(light, vec3(0.035, 0.07, 0.22), smoothstep(0.25, 1.05, p.y));
  float cloud = smoothstep(0.42, 0.75, fbm(vec2(1.3, 4.2) * p + vec2(0.6 * p.y, 2.0), 8));
  light = mix(light, mix(vec3(1.5, 0.5, 0.25), vec3(0.3, 0.17, 0.34), smoothstep(0.2, 0.9, p.y)), 0.75 * cloud);
  vec2 cell = floor(40.0 * p);
  float star = pow(hash(cell), 24.0) * exp(-60.0 * dot(fract(40.0 * p) - 0.5, fract(40.0 * p) - 0.5));
  return light + 3.0 * star * smoothstep(0.4, 0.9, p.y) * (1.0 - cloud);
}

float box(vec2 p, vec2 half_) {
  vec2 d = abs(p) - half_;
  return max(d.x, d.y);
}

vec3 paint(float n) {
  vec3 all[8] = vec3[](vec3(0.75, 0.3, 0.13), vec3(0.82, 0.55, 0.2), vec3(0.62, 0.16, 0.13), vec3(0.2, 0.4, 0.52),
    vec3(0.8, 0.68, 0.5), vec3(0.3, 0.46, 0.3), vec3(0.78, 0.4, 0.36), vec3(0.46, 0.3, 0.48));
  return all[int(7.99 * n)];
}

const vec3 LAMP = vec3(2.6, 1.35, 0.45);

// A row of houses; those behind stand higher and paler. Answers the colour and whether there is a house.
vec4 houses(vec2 p, float row) {
  float wide = 0.205 - 0.04 * row, at = p.x / wide + 0.37 * row, n = floor(at);
  float left = n + 0.14 * (hash(n + 20.0 * row) - 0.5), right = n + 1.0 + 0.14 * (hash(n + 1.0 + 20.0 * row) - 0.5);
  if (at < left) { n -= 1.0; right = left; left = n + 0.14 * (hash(n + 20.0 * row) - 0.5); }
  if (at > right) { n += 1.0; left = right; right = n + 1.0 + 0.14 * (hash(n + 1.0 + 20.0 * row) - 0.5); }
  float id = n + 20.0 * row, x = (at - left) / (right - left), w = (right - left) * wide;
  float height = 0.36 + 0.21 * hash(id + 0.1) + 0.2 * row, y = p.y - QUAY;
  bool isGabled = hash(id + 0.2) > 0.45;
  float top = isGabled ? height + 0.1 * (1.0 - 2.0 * abs(x - 0.5)) : height + 0.012 * step(0.5, fract(9.0 * x));
  vec2 chimney = vec2((x - 0.75) * w, y - height - 0.03);
  if (box(chimney, vec2(0.012, 0.045)) < 0.0 && y > top) return vec4(vec3(0.12, 0.06, 0.06), 1);
  if (y > top) return vec4(0);

  float dusk = 0.34 + 0.16 * fbm(vec2(14.0 * p.x, 20.0 * p.y), 5);
  vec3 wall = paint(hash(id + 0.3)) * (0.85 + 0.3 * fbm(60.0 * p, 4)) * vec3(0.95, 0.75, 0.9);
  vec3 light = wall * dusk + wall * LAMP * 0.5 * exp(-9.0 * y);
  if (isGabled && y > height - 0.008 && y > top - 0.024) return vec4(vec3(0.3, 0.09, 0.06) * (0.4 + 0.5 * step(0.4, fract(70.0 * y + 0.5 * step(0.5, fract(90.0 * x))))), 1);
  if (!isGabled && abs(y - height + 0.02) < 0.007) return vec4(0.6 * wall, 1);

  float columns = hash(id + 0.4) > 0.5 ? 3.0 : 2.0, floors = floor((height - 0.09) / 0.105);
  float storey = (y - 0.11) / ((height - 0.11) / floors), floor_ = floor(storey);
  vec2 window_ = vec2((fract(x * columns) - 0.5) * w / columns, (fract(storey) - 0.5) * 0.1);
  float n2 = hash(vec2(id * 7.0 + floor(x * columns), floor_ + 3.0));
  if (y > 0.11 && y < height - 0.01) {
    vec2 pane = vec2(0.0125, 0.027);
    if (box(window_, pane) < 0.0) {
      bool isBar = abs(window_.x) < 0.0016 || abs(window_.y - 0.006) < 0.0016;
      vec3 inside = mix(vec3(1.8, 0.95, 0.35), vec3(1.5, 1.1, 0.6), hash(n2 * 91.0)) * (0.7 + 12.0 * (window_.y + 0.02));
      vec3 glass = n2 > 0.42 ? inside : vec3(0.09, 0.08, 0.15) + 0.12 * sky(vec2(p.x, 0.5 + window_.y * 6.0));
      return vec4(isBar ? vec3(0.2, 0.13, 0.1) : glass, 1);
    }
    if (box(window_, pane + 0.0035) < 0.0) return vec4(vec3(0.75, 0.62, 0.55) * dusk * 1.2, 1);
    if (box(vec2(abs(window_.x) - 0.0235, window_.y), vec2(0.0065, 0.028)) < 0.0) {
      return vec4(paint(hash(id + 0.6)) * 0.5 * dusk * (0.7 + 0.6 * step(0.4, fract(220.0 * window_.y))) + 0.02, 1);
    }
    if (n2 > 0.42) light += wall * LAMP * 0.05 * exp(-50.0 * length(window_));
    if (n2 > 0.7 && box(window_ + vec2(0, 0.034), vec2(0.019, 0.006)) < 0.0) return vec4(mix(vec3(0.1, 0.22, 0.06), vec3(0.8, 0.12, 0.2), step(0.6, hash(floor(260.0 * p)))) * 0.7, 1);
  } else if (y < 0.1 && row == 0.0) {
    // Shops and taverns with awnings.
    vec2 door = vec2((x - 0.5) * w, y - 0.04);
    if (y > 0.068 && abs(door.x) < 0.4 * w) return vec4(mix(vec3(0.85, 0.75, 0.62), paint(hash(id + 0.8)), step(0.5, fract(11.0 * x))) * (0.5 + 6.0 * (0.1 - y)), 1);
    if (box(door, vec2(0.34 * w, 0.04)) < 0.0) return vec4(vec3(1.7, 0.85, 0.3) * (0.35 + 0.65 * noise(vec2(80.0 * p.x, 60.0 * p.y))), 1);
  }
  return vec4(mix(light, vec3(0.3, 0.16, 0.3), 0.3 * row), 1);
}

vec3 shore(vec2 p) {
  vec3 light = sky(p);
  float hill = 0.32 + 0.34 * fbm(vec2(1.1 * p.x + 3.0, 0.0), 7) + 0.12 * p.x;
  if (p.y < hill) {
    light = mix(vec3(0.07, 0.05, 0.12), vec3(0.24, 0.12, 0.22), fbm(22.0 * p, 5) * smoothstep(hill - 0.3, hill, p.y));
    vec2 cell = floor(30.0 * p), away = fract(30.0 * p) - 0.5;
    if (hash(cell + 5.0) > 0.8) light += LAMP * 0.8 * exp(-70.0 * dot(away, away));
  }
  for (float row = 2.0; row >= 0.0; row--) {
    vec4 house = houses(p, row);
    if (house.a > 0.0) light = house.rgb;
  }
  float lamp = (fract(p.x / 0.36 + 0.2) - 0.5) * 0.36;
  if (p.y < QUAY) {
    vec2 stone = vec2(26.0 * p.x + 0.5 * floor(48.0 * p.y), 48.0 * p.y);
    light = vec3(0.24, 0.17, 0.17) * (0.5 + 0.6 * hash(floor(stone))) * step(0.08, min(fract(stone.x), fract(stone.y)));
    light += vec3(0.35, 0.17, 0.06) * exp(-14.0 * abs(lamp));
  }
  if (abs(lamp) < 0.0028 && p.y > QUAY && p.y < QUAY + 0.135) light = vec3(0.03);
  float glow = length(vec2(lamp, p.y - QUAY - 0.145));
  return light + LAMP * (glow < 0.01 ? 1.5 : 0.0) + LAMP * 0.22 * exp(-26.0 * glow);
}

// A fishing boat of length 2 around x = 0, floating at y = 0.
vec4 boat(vec2 p, float n) {
  if (abs(p.x) > 1.3 || p.y < -0.02 || p.y > 2.3) return vec4(0);
  float rail = 0.2 + 0.2 * p.x * p.x + 0.05 * p.x, end = 1.0 + 0.35 * p.y;
  vec3 main_ = paint(hash(n + 0.3));
  if (p.y < rail && abs(p.x - 0.03) < end - 0.18) {
    vec3 hull = p.y > rail - 0.055 ? vec3(0.85, 0.75, 0.65) : p.y > 0.07 ? main_ : vec3(0.3, 0.05, 0.05);
    float plank = 0.8 + 0.2 * smoothstep(0.0, 0.2, fract(16.0 * (p.y - 0.16 * p.x * p.x)));
    return vec4(hull * plank * (0.32 + 0.3 * (0.5 + 0.5 * p.x) + 0.5 * p.y), 1);
  }
  if (box(p - vec2(-0.42, 0.4), vec2(0.24, 0.22)) < 0.0) {
    bool isPane = box(vec2(abs(p.x + 0.42) - 0.11, p.y - 0.46), vec2(0.07, 0.07)) < 0.0;
    return vec4(isPane ? vec3(1.9, 1.0, 0.4) : vec3(0.62, 0.5, 0.5) * 0.6, 1);
  }
  if (box(p - vec2(-0.42, 0.64), vec2(0.29, 0.025)) < 0.0) return vec4(0.45 * main_, 1);
  if (abs(p.x - 0.12) < 0.018 && p.y < 2.0) return vec4(0.2, 0.1, 0.07, 1);
  if (hash(n) > 0.4) {
    // The sail hangs half furled.
    float up = (p.y - 0.5) / 1.4, belly = 0.16 + 0.62 * (1.0 - up) + 0.03 * sin(14.0 * up);
    if (up > 0.0 && up < 1.0 && p.x > 0.14 && p.x < 0.1 + belly) return vec4(mix(vec3(0.75, 0.42, 0.3), vec3(0.8, 0.7, 0.62), step(0.5, hash(n + 0.7))) * (0.4 + 0.35 * p.x + 0.1 * sin(40.0 * p.x)), 1);
  }
  float line = min(abs(p.y - 2.0 + 1.65 * abs(p.x - 0.12) / (p.x > 0.12 ? 1.0 : 1.1)), 1.0);
  if (line < 0.014) return vec4(0.1, 0.06, 0.08, 1);
  vec2 flag = p - vec2(0.27, 2.02 + 0.02 * sin(16.0 * p.x));
  return box(flag, vec2(0.15, 0.05)) < 0.0 ? vec4(main_, 1) : vec4(0);
}

vec3 picture(vec2 p) {
  vec3 light = shore(p);
  float deep = WATER - p.y;
  vec2 ripple = vec2(0);
  if (deep > 0.0) {
    vec2 field = vec2(p.x * 2.2 / (deep + 0.18), 1.5 / (deep + 0.09));
    ripple = vec2(fbm(vec2(1.6, 3.4) * field, 5) - 0.48, fbm(vec2(1.3, 3.0) * field + 9.0, 5) - 0.48);
    vec2 up = vec2(p.x + 0.12 * ripple.x * sqrt(deep), WATER + 1.15 * deep + 0.42 * ripple.y * sqrt(deep));
    up.y = WATER + abs(up.y - WATER);
    light = mix(vec3(0.015, 0.035, 0.08), shore(up), 0.72 - 0.25 * deep);
  }
  for (int i = 0; i < 8; i++) {
    float n = float(i), size = 0.075 + 0.019 * n, floats = WATER - 0.015 - 0.0085 * n * n - 0.03 * n;
    float x = -1.2 + 2.4 * fract(0.6180 * n + 0.12), facing = hash(n + 0.9) > 0.5 ? 1.0 : -1.0;
    vec2 q = (p - vec2(x, floats)) / size;
    q.x *= facing;
    vec4 there = boat(q, n);
    if (there.a > 0.0) light = there.rgb;
    if (q.y < 0.0) {
      vec4 mirrored = boat(vec2(q.x + 1.1 * ripple.x, -q.y * 1.1 + 1.5 * ripple.y * min(1.0, -3.0 * q.y)), n);
      light = mix(light, 0.6 * mirrored.rgb + vec3(0.01, 0.02, 0.04), 0.8 * mirrored.a);
    }
  }
  return light;
}
